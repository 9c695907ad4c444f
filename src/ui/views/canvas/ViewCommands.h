// Shows, closes and lists views from the console.
#pragma once

class Commands;
class ViewFrameworkDebug;
struct IViewPresentation;
struct IViewStack;

struct ViewCommands {
    ViewCommands(Commands& commands, IViewStack& viewStack, IViewPresentation& presentation,
                 ViewFrameworkDebug& debug);
};
