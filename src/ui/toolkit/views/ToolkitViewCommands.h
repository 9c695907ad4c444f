// Commands that show toolkit views, and print the messages to their nodes.
#pragma once

class Commands;
struct IUIViewManager;

struct ToolkitViewCommands {
    ToolkitViewCommands(Commands& commands, IUIViewManager& views);
};
