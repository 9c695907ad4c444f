// Shows, closes and lists views from the console.
#pragma once

class Commands;
class ViewFrameworkDebug;
struct IViewPresentation;
struct IViewStack;
struct IViewStackWidgetController;

class Node;
struct IView;

// What is no view by itself is put into one.
IView& ViewOf(Node& shown);

struct ViewCommands {
    ViewCommands(Commands& commands, IViewStack& viewStack, IViewPresentation& presentation,
                 ViewFrameworkDebug& debug, const IViewStackWidgetController& stacksInside);
};
