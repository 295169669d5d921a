/*
 * Draws the title bar with its title inset by 64, in line with the side padding of FormRelooked's
 * body.
 */
import { FormTitleBar } from './FormTitleBar';
import type { FormAction } from './formAction';

interface FormHeaderRelookedProps {
  actions?: readonly FormAction[];
  headerTitle?: string;
  args?: Record<string, unknown>;
}

export const FormHeaderRelooked = ({ actions = [], headerTitle, args }: FormHeaderRelookedProps) => (
  <FormTitleBar actions={actions} title={headerTitle} args={args} inset={64} />
);
