/*
 * Adds console commands that show templates as views, close the top one and print what is open or
 * can be read. Showing goes from MakeView, which copies a template, through ViewOf, which wraps
 * the copy if it isn't a view itself, to the presentation or to a stack inside the top view.
 * Reading texts goes through the cameras from the top one down and collects the areas that hide
 * what lies behind; the list is printed whole or cut down to the texts below one node.
 */
#include "ViewCommands.h"

#include "ViewStackWidget.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/visible_list.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "ui/flights/ViewCoordinates.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/views/IUIView.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ScenarioView.h"
#include "ui/views/stack/ViewFrameworkDebug.h"
#include "ui/views/stack/ViewMarkers.h"

#include <algorithm>
#include <ranges>

// A template without a view gets a new root of the same name with a canvas and a ScenarioView, so
// it can be shown on its own. One that is a view already is returned as it is, even if it has no
// canvas.
IView& ViewOf(Node& shown) {
    if (IView* const view = shown.Find<IView>()) return *view;
    Node& root = NodeTree::Current().PersistentScene().AddChild(shown.name);
    root.AddRectangle();
    root.Add<Canvas>();
    ScenarioView& view = root.Add<ScenarioView>();
    view.Add(shown);
    return view;
}

namespace {
// Whether the element hides the texts behind it: it blocks touches and is nearly opaque.
bool Hides(const VisibleList::Element& element) {
    const auto* const image = dynamic_cast<const Image*>(element.component);
    // Both alphas count: 0.95 for the image in a state of 0.9 gives 0.855, so texts behind it
    // still count as readable.
    if (image) return image->touch && image->colour.a * element.state.alpha > 0.9f;
    const auto* const sprite = dynamic_cast<const UIWidget*>(element.component);
    // Labels are left out, because an area that hides is noted before the text of the same element
    // is tested: a label with a collider would hide itself.
    return sprite && sprite->Element() && sprite->Element()->boxCollider &&
           !dynamic_cast<const UILabel*>(sprite) && sprite->Alpha() * element.state.alpha > 0.9f;
}

// Buttons that haven't appeared yet are often scaled to 0.
bool HasSize(const VisibleList::Element& element) {
    // Taking away the transformed origin leaves the length that one unit in x gets: at a scale of
    // 0.005 it is 0.005, too small to count.
    return Length(element.transform(Vector2(1, 0)) - element.transform(Vector2())) > 0.01f;
}

struct ShownText {
    const Node* node;
    std::string text;
};

// Reads texts on canvases and of the toolkit. Empty if the element isn't a text, or is invisible.
std::string TextOf(const VisibleList::Element& element) {
    if (const auto* const text = dynamic_cast<const Text*>(element.component))
        return text->colour.a > 0 ? text->Get() : "";
    const auto* const label = dynamic_cast<const UILabel*>(element.component);
    return label && label->Alpha() > 0 && !label->Mesh()->Corners().empty() ? label->Text() : "";
}

// The texts of the top view come first; within a view they are in the order of the tree.
std::vector<ShownText> TextsOnScreen() {
    std::vector<ShownText> texts;
    std::vector<Rect> hidden;
    VisibleList seen;
    // From the last camera to the first, so that the areas found in upper views are known when the
    // lower ones are read.
    for (const Camera* const camera : Camera::AllInOrder() | std::views::reverse) {
        if (camera->target) continue;
        seen.Collect(*camera);
        const auto first = std::ssize(texts);
        for (const VisibleList::Element* const one : seen.FromFrontToBack()) {
            const Node& node = one->component->Owner();
            const std::string text = TextOf(*one);
            const bool isText = !text.empty() && HasSize(*one), hides = Hides(*one);
            if (!isText && !hides) continue;
            const Rect area = seen.PixelsOf(*one, ViewCoordinates::AreaOf(node));
            if (hides) hidden.push_back(area);
            // The middle decides: a text that is partly covered still counts while its middle is
            // free.
            if (isText && area.width > 0 && area.height > 0 &&
                std::ranges::none_of(
                    hidden, [&](const Rect& other) { return other.Contains(area.Middle()); }))
                texts.push_back({&node, text});
        }
        // This camera's texts were added from front to back, so just these are turned round: C, B,
        // A becomes A, B, C, while those of upper views stay in front.
        std::reverse(texts.begin() + first, texts.end());
    }
    return texts;
}

void PrintTexts(const std::vector<ShownText>& texts) {
    for (auto [node, line] : texts) {
        std::ranges::replace(line, '\n', ' ');
        PrintLine(Format("{0}: {1}", node->Path(), line));
    }
}

// If several nodes have this name, uses the one with the topmost texts.
void PrintTextsBelow(const std::string& name, Commands& commands) {
    std::vector<Node*> tops = NodeTree::Current().Root().FindNodes(name);
    std::erase_if(tops, [](const Node* node) { return !node->Active(); });
    if (tops.empty()) return commands.Fail(Format("Nothing that is shown is called \"{0}\"", name));
    std::vector<ShownText> texts = TextsOnScreen();
    const Node* top = nullptr;
    // The texts start with the top view, so the first one below any of the nodes picks the node.
    // If none has a text, top stays null and the next step empties the list.
    for (const ShownText& text : texts)
        for (const Node* const node : tops)
            if (!top && text.node->IsBelow(*node)) top = node;
    std::erase_if(texts, [&](const ShownText& text) { return !top || !text.node->IsBelow(*top); });
    PrintTexts(texts);
}

// Reports a missing or broken template itself and returns null, so callers just stop.
IView* MakeView(const std::string& path, Commands& commands) {
    try {
        if (Node* const made =
                Templates::Current().Copy(path, NodeTree::Current().PersistentScene()))
            return &ViewOf(*made);
        commands.Fail("There is no template \"" + path + "\"");
    } catch (const TemplateError& error) {
        commands.Fail(error.what());
    }
    return nullptr;
}

// Takes the path by value, because the routine can go on after the command's handler has returned.
Routine ShowInside(std::string path, Commands* commands, const IViewStack* viewStack,
                   const IViewStackWidgetController* stacksInside) {
    IView* const top = viewStack->TopView();
    const auto* const widget = top ? top->Root().FindBelow<ViewStackWidget>() : nullptr;
    IViewStack* const inside = widget ? stacksInside->TryGetViewStack(*widget) : nullptr;
    if (!inside) {
        commands->Fail("The top view has no ViewStackWidget to show others in");
        co_return;
    }
    if (IView* const view = MakeView(path, *commands))
        co_yield inside->PushView(*view, Animate::Yes);
}
}  // namespace

ViewCommands::ViewCommands(Commands& commands, IViewStack& viewStack,
                           IViewPresentation& presentation, ViewFrameworkDebug& debug,
                           const IViewStackWidgetController& stacksInside) {
    // The handlers refer to the services themselves, so they work after the constructor returns,
    // as long as the services exist.
    commands.Add(
        "View.Show", "Shows a template from content/ as the top view", {{"template"}},
        [&](std::string path) {
            IView* const view = MakeView(path, commands);
            if (!view) return;
            // Holds for a template that is a view but has no canvas on its root and isn't an
            // IUIView. Its copy is already in the scene, so it must be destroyed again.
            if (!view->Root().Find<Canvas>() && !dynamic_cast<IUIView*>(view)) {
                view->Root().Destroy();
                return commands.Fail(Format("\"{0}\" can only be shown inside another view", path));
            }
            view->Root().Add<ViewIsPreview>();
            presentation.ShowView(*view);
        });
    commands.Add("View.ShowInside",
                 "Shows a template inside the top view, if that has a ViewStackWidget",
                 {{"template"}}, [&](std::string path) {
                     return ShowInside(std::move(path), &commands, &viewStack, &stacksInside);
                 });
    commands.Add("View.Close", "Closes the top view", [&] {
        IView* const top = viewStack.TopView();
        if (!top) return commands.Fail("No view is open");
        if (viewStack.Count() == 1) return commands.Fail("The last view can't be closed");
        presentation.CloseAndDestroyView(*top, Animate::Yes);
    });
    commands.Add("View.Stack", "Prints the views on the screen, the top one first", [&] {
        for (const Ref<IView>& view : viewStack.ViewsFromTop())
            if (view) PrintLine(view->Root().name);
    });
    commands.Add("View.Events", "Prints what happened to the views, the newest first",
                 [&] { PrintLine(debug.GetViewEvents()); });
    commands.Add("View.Texts", "Prints the texts that can be read, those of the top view first",
                 {{"node"}}, [&](std::optional<std::string> node) {
                     node ? PrintTextsBelow(*node, commands) : PrintTexts(TextsOnScreen());
                 });
}
