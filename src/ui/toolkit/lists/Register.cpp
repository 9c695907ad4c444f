/*
 * Registers the module in two steps: the list command goes into the container, which supplies its
 * Commands, and the list components are registered under the names of their classes.
 */
#include "ListCommands.h"
#include "UIPickerPanel.h"
#include "UIVirtualListPanel.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterToolkitLists(Container& c) { c.AddClass<ListCommands, Commands>("ToolkitLists"); }

void RegisterToolkitListClasses() {
    RegisterComponent<UIListPanel>("UIListPanel");
    RegisterComponent<UIVerticalListVariableHeightItems>("UIVerticalListVariableHeightItems");
    RegisterComponent<UIGridPanel>("UIGridPanel");
    RegisterComponent<UIPickerPanel>("UIPickerPanel");
    RegisterComponent<UIVirtualListPanel>("UIVirtualListPanel");
    RegisterComponent<UIScrollablePanel>("UIScrollablePanel");
}
