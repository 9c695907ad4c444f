#include "input_commands.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "engine/draw/cameras/camera.h"
#include "engine/input/input.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <expected>

namespace {
constexpr int dragFrames = 10;

// What is needed to press or drag a node.
struct Spot {
    Ref<const Camera> camera;
    Vector3 middle;  // in the world
    Matrix units;    // of its canvas, or of the world

    Vector2 OnScreen(Vector2 way = {}) const {
        return Vector2(camera->WorldToScreen(middle + units.Direction(way)));
    }
};
using FoundSpot = std::expected<Spot, std::string>;
using FoundNode = std::expected<const Node*, std::string>;

// For cameras, the elements of a canvas are normally on the canvas's layer.
const Camera* FindCamera(const Node& node) {
    const Canvas* const canvas = FindTopCanvas(node);
    const int layer = canvas ? canvas->Owner().layer : node.layer;
    const Camera* last = nullptr;
    for (const Camera* const camera : Camera::AllInOrder())
        if ((camera->layers >> layer & 1) && !camera->target && camera->RootNode() &&
            node.IsBelow(*camera->RootNode()))
            last = camera;
    return last;
}

// If a finger can reach some of these nodes, keeps only those: one dialog may cover another.
void KeepReachable(std::vector<Node*>& found) {
    PointerDispatcher finger;
    std::vector<Node*> reachable;
    for (Node* const node : found)
        if (PointerDispatcher::IsElement(*node) && finger.CanBePressed(*node))
            reachable.push_back(node);
    if (!reachable.empty()) found = std::move(reachable);
}

FoundNode FindActiveNode(const std::string& path) {
    std::vector<Node*> found = NodeTree::Current().Root().FindNodes(path);
    std::erase_if(found, [](const Node* node) { return !node->Active(); });
    if (found.empty())
        return std::unexpected(Format("Nothing that is shown is called \"{0}\"", path));
    if (found.size() > 1) KeepReachable(found);
    // Of nodes with the same full path, the first one is meant, because no path could tell them
    // apart.
    for (const Node* const other : found)
        if (other->Path() != found[0]->Path())
            return std::unexpected(Format("\"{0}\" is ambiguous: it could be {1} or {2}", path,
                                          found[0]->Path(), other->Path()));
    return found[0];
}

FoundSpot FindSpot(const std::string& path) {
    const FoundNode found = FindActiveNode(path);
    if (!found) return std::unexpected(found.error());
    const Node& node = **found;
    const Camera* const camera = FindCamera(node);
    if (!camera) return std::unexpected(Format("No camera sees \"{0}\"", path));
    const Canvas* const canvas = FindTopCanvas(node);
    if (!node.FindRectangle() || !canvas) return Spot{camera, node.WorldPosition(), {}};
    return Spot{camera, node.WorldMatrix()(node.GetRectangle().Local().Middle()),
                canvas->Owner().WorldMatrix()};
}

// Fails if the node can be touched but nothing there would react to a press, because the press
// would be lost silently.
FoundSpot FindPressable(const std::string& path) {
    const FoundNode node = FindActiveNode(path);
    if (node && PointerDispatcher::IsElement(**node) &&
        !PointerDispatcher().WouldReceivePress(**node))
        return std::unexpected(Format("\"{0}\" takes no touches now", path));
    return FindSpot(path);
}

// The pointer moves away first, so that two quick presses aren't a double click.
Routine PressAt(Spot node) {
    input.MovePointer({-1000, -1000});
    input.MovePointer(node.OnScreen());
    input.PressButton(PointerButton::Left);
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
}

Routine DragFrom(Spot node, Vector2 way) {
    input.MovePointer(node.OnScreen());
    input.PressButton(PointerButton::Left);
    for (int frame = 1; frame <= dragFrames; ++frame) {
        co_yield NextStep;
        if (!node.camera) break;  // the press alone has closed the view
        input.MovePointer(node.OnScreen(way * (float(frame) / dragFrames)));
    }
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
}

Routine PressKey(Key key) {
    input.PressKey(key);
    co_yield NextStep;
    input.PressKey(key, false);
    co_yield NextStep;
}

Routine TypeText(std::string text) {
    input.Type(std::move(text));
    co_yield NextStep;
}

Routine ComposeText(std::string text) {
    input.Compose(std::move(text));
    co_yield NextStep;
}

std::vector<std::string> KeyNames() {
    std::vector<std::string> names;
    for (const std::string_view name : Split(NamesOf(Key()), ',')) names.emplace_back(Trim(name));
    return names;
}
}  // namespace

void AddInputCommands(Commands& commands) {
    const auto onNode = [&commands](const std::string& path, const auto& deed) {
        const FoundSpot node = FindSpot(path);
        return node ? deed(*node) : (commands.Fail(node.error()), Routine());
    };
    commands.Add("Input.Press", "Presses a node like a finger", {{"node"}},
                 [&commands](std::string path) {
                     const FoundSpot node = FindPressable(path);
                     return node ? PressAt(*node) : (commands.Fail(node.error()), Routine());
                 });
    commands.Add("Input.Drag", "Drags a node by x and y, in units of its canvas",
                 {{"node"}, {"x"}, {"y"}}, [=](std::string path, float x, float y) {
                     return onNode(path, [=](Spot node) { return DragFrom(node, {x, y}); });
                 });
    commands.Add("Input.Type", "Types text", {{"text"}},
                 [](std::string text) { return TypeText(std::move(text)); });
    commands.Add("Input.Compose", "Shows text that an input method is still composing", {{"text"}},
                 [](std::string text) { return ComposeText(std::move(text)); });
    commands.Add("Input.Key", "Presses a key", {{"name", KeyNames}},
                 [](Key name) { return PressKey(name); });
}
