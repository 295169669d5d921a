// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { globalUI } from '../../core/globalUI/state';
import { NestedNav, type NestedNavProps } from './NestedNav';
import { Tabs } from './Tabs';

afterEach(cleanup);

const tree = [
  {
    title: 'Figures',
    manager: 'periods',
    children: [
      { value: 'accounting-menu', title: 'Overview' },
      { value: 'accounting-tips', title: 'Tips' },
    ],
  },
  { title: 'Catalogue', children: [{ value: 'services', title: 'Services', manager: 'own' }] },
];
const onEntryClick = vi.fn();
const changes = vi.fn();

function Menu() {
  const [current, setCurrent] = useState<NestedNavProps<object>['currentItem']>();
  return (
    <NestedNav
      tree={tree}
      includeParentProps={['manager']}
      currentItem={current}
      onTabClick={onEntryClick}
      setCurrent={(item) => {
        changes(item);
        setCurrent(item);
      }}
    />
  );
}

describe('NestedNav', () => {
  it('opens the first entry, then one section at a time, and the only entry of a section with it', () => {
    render(
      <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
        <Menu />
      </Provider>,
    );
    expect(changes.mock.lastCall).toEqual([
      { setIndex: 0, childIndex: 0, manager: 'periods', value: 'accounting-menu', title: 'Overview' },
    ]);
    fireEvent.click(screen.getByText('Tips'));
    expect(onEntryClick).toHaveBeenCalledWith(tree[0]?.children[1]);
    fireEvent.click(screen.getByText('Catalogue'));
    expect(changes.mock.lastCall).toEqual([
      { setIndex: 1, childIndex: 0, manager: 'own', value: 'services', title: 'Services' },
    ]);
    expect(screen.queryByText('Tips')).toBeNull();
    fireEvent.click(screen.getByText('Services'));
    expect(onEntryClick).toHaveBeenCalledOnce();
    fireEvent.click(screen.getByText('Figures'));
    fireEvent.click(screen.getByText('Figures'));
    expect(screen.queryByText('Tips')).toBeNull();
  });
});

it('Tabs follow the index that their owner gives, as long as there is such a tab', () => {
  const tabs = ['One', 'Two', 'Three'].map((title) => ({
    title,
    component: () => <Text>{`content of ${title}`}</Text>,
  }));
  const onTabClick = vi.fn();
  const { rerender } = render(<Tabs tabs={tabs} activeTab={1} onTabClick={onTabClick} />);
  const current = () => screen.getByText(/^content/).textContent;
  expect(current()).toBe('content of Two');
  fireEvent.click(screen.getByText('Three'));
  expect(onTabClick).toHaveBeenCalledWith(2);
  expect(current()).toBe('content of Three');
  rerender(<Tabs tabs={tabs} activeTab={-1} />);
  expect(current()).toBe('content of Three');
  rerender(<Tabs tabs={tabs} activeTab={0} />);
  expect(current()).toBe('content of One');
  rerender(<Tabs tabs={[]} />);
  expect(screen.queryByRole('tablist')).toBeNull();
});
