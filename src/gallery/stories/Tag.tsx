/*
 * Shows a tag in grey, orange, red and green. A knob edits the text and starts as the story's
 * name, except in the first story, which passes a text of its own.
 */
import { Row } from '../../components/selects/Row';
import { TAG_TYPES, Tag, type TagType } from '../../components/tables/Tag';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

const story = (name: string, type: TagType, text = name): Story => ({
  name,
  render: ({ knobs }) => (
    <Row>
      <Tag type={type} text={knobs.text('text', text)} />
    </Row>
  ),
});

export default {
  title: 'Tag',
  frames: [CenteredFrame],
  stories: [
    story('Default', TAG_TYPES.GREY, 'DEFAULT'),
    story('Grey', TAG_TYPES.GREY),
    story('Orange', TAG_TYPES.ORANGE),
    story('Red', TAG_TYPES.RED),
    story('Green', TAG_TYPES.GREEN),
  ],
} satisfies StoryGroup;
