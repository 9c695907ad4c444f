// Console commands that show, close and list views, and print their texts and history.
#pragma once

class Commands;
class ViewFrameworkDebug;
struct IViewPresentation;
struct IViewStack;
struct IViewStackWidgetController;

class Node;
struct IView;

// Returns the node's view. If the node isn't a view, puts it into a new ScenarioView.
IView& ViewOf(Node& shown);

struct ViewCommands {
    ViewCommands(Commands& commands, IViewStack& viewStack, IViewPresentation& presentation,
                 ViewFrameworkDebug& debug, const IViewStackWidgetController& stacksInside);
};
