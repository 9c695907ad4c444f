#include "ViewCommands.h"

#include "engine/canvas/canvas.h"
#include "foundation/console/commands.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ScenarioView.h"
#include "ui/views/stack/ViewFrameworkDebug.h"

namespace {
// What is no view by itself is put into one.
IView& ViewOf(Node& shown) {
    if (IView* const view = shown.Find<IView>()) return *view;
    Node& root = NodeTree::Current().KeptScene().AddChild(shown.name);
    root.AddRectangle();
    root.Add<Canvas>();
    ScenarioView& view = root.Add<ScenarioView>();
    view.Add(shown);
    return view;
}
}  // namespace

ViewCommands::ViewCommands(Commands& commands, IViewStack& viewStack,
                           IViewPresentation& presentation, ViewFrameworkDebug& debug) {
    commands.Add("View.Show", "Shows a template of content/ as the top view", {{"template"}},
                 [&](std::string path) {
                     try {
                         Node* const shown =
                             Templates::Current().Copy(path, NodeTree::Current().KeptScene());
                         if (!shown) return commands.Fail("There is no template \"" + path + "\"");
                         presentation.ShowView(ViewOf(*shown));
                     } catch (const TemplateError& error) {
                         commands.Fail(error.what());
                     }
                 });
    commands.Add("View.Close", "Closes the top view", [&] {
        IView* const top = viewStack.TopView();
        if (!top) return commands.Fail("There is no view");
        presentation.CloseAndDestroyView(*top, Animate::Yes);
    });
    commands.Add("View.Stack", "The views on the screen, the top one first", [&] {
        for (const Ref<IView>& view : viewStack.ViewsFromTop())
            if (view) PrintLine(view->Root().name);
    });
    commands.Add("View.Events", "What happened to the views, the newest first",
                 [&] { PrintLine(debug.GetViewEvents()); });
}
