// Shows views of the toolkit, and tells what happens to their nodes.
#pragma once

class Commands;
struct IUIViewManager;

struct ToolkitViewCommands {
    ToolkitViewCommands(Commands& commands, IUIViewManager& views);
};
