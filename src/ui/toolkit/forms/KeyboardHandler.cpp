#include "KeyboardHandler.h"

#include "engine/canvas/button.h"
#include "engine/canvas/input_field.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/input/IToolkitViews.h"

namespace {
constexpr int frontLayer = 31;    // the last of the layers for views
constexpr int inFrontOfAll = 40;  // views have lower orders
// The heights replace those in content/ui/Field.json and content/toolkit/KeyboardBox.json.
constexpr float lineHeight = 104, boxHeight = 264, margin = 24;
}  // namespace

void KeyboardHandler::Members(MemberList& m) {
    m("multiline", Multiline);
    m("characterLimit", CharacterLimit);
}

void KeyboardHandler::Show(const std::string& text, const Node* over) {
    RemoveScreen();
    inputText_ = text;
    coveredElement_ = over;
    MakeScreen();
    const Json values = Json::Table({{"value", text}, {"limit", CharacterLimit}});
    const char* const look = !Multiline ? "ui/Field"
                             : over     ? "toolkit/KeyboardBox"
                                        : "toolkit/LetterBox";
    Node* const line = Templates::Current().Copy(look, *screen_, values);
    if (!line) return RemoveScreen();
    line->name = "Keyboard";
    line->SetLayerRecursively(frontLayer);
    field_ = line->Find<InputField>();
    UpdatePosition();
    typed_ = field_->Changed.Connect([this](const std::string& typed) {
        inputText_ = typed;
        Input.Raise(typed);
    });
    closed_ = field_->Closed.Connect(
        [this](TextEntry::State how, const std::string& typed) { End(how, typed); });
    if (Button* const send = line->FindBelow<Button>())
        sent_ = send->Clicked.Connect([this] { field_->End(TextEntry::State::Done); });
    field_->Begin();
}

void KeyboardHandler::MakeScreen() {
    Node& kept = NodeTree::Current().PersistentScene();
    screen_ = kept.AddChild("KeyboardScreen");
    screen_->AddRectangle();
    Canvas& canvas = screen_->Add<Canvas>();
    Camera& camera = kept.AddChild("KeyboardCamera").Add<Camera>();
    camera.order = inFrontOfAll;
    camera.layers = 1u << frontLayer;
    camera.clear = Clear::Depth;
    camera.SetRootNode(*screen_);
    screen_->SetLayerRecursively(frontLayer);
    canvas.SetCamera(camera);
}

// Called in every frame, because the element may move, or the window's size may change.
void KeyboardHandler::UpdatePosition() const {
    Placement placement;
    const auto* const layer =
        coveredElement_ ? coveredElement_->FindAbove<IViewLayerCamera>(Search::All) : nullptr;
    const Camera* const camera = layer ? layer->GetViewCamera() : nullptr;
    const UIElement* const element = coveredElement_ ? coveredElement_->Find<UIElement>() : nullptr;
    if (camera && element) {
        const Vector3 half = Vector3(element->Size() / 2);
        const Matrix place = coveredElement_->WorldMatrix();
        const auto here = [&](Vector3 corner) {
            return ScreenToNode(*screen_, Vector2(camera->WorldToScreen(place(corner))));
        };
        const Vector2 low = here(-half), high = here(half);
        placement.anchorLow = placement.anchorHigh = {0.5f, 0.5f};
        placement.position = (low + high) / 2;
        placement.difference = high - low;
    } else {
        const float width = screen_->Find<Canvas>()->referenceSize.x;  // the same in wide windows
        placement.anchorLow = placement.anchorHigh = placement.pivot = {0.5f, 0};
        placement.position = {0, margin};
        placement.difference = {width - 2 * margin, Multiline ? boxHeight : lineHeight};
    }
    Rectangle& rectangle = field_->Owner().GetRectangle();
    if (rectangle.GetPlacement() != placement) rectangle.Write(placement);
}

void KeyboardHandler::OnEndOfFrame() {
    if (field_) UpdatePosition();
}

void KeyboardHandler::Hide() {
    if (field_) field_->End();
}

void KeyboardHandler::End(TextEntry::State how, const std::string& text) {
    inputText_ = text;
    const std::string typed = text;
    RemoveScreen();
    (how == TextEntry::State::Done ? Done : Cancelled).Raise(typed);
}

void KeyboardHandler::RemoveScreen() {
    typed_ = {};
    closed_ = {};
    sent_ = {};
    field_ = {};
    const Ref<Node> screen = std::exchange(screen_, {});
    if (!screen) return;
    if (Camera* const camera = screen->Find<Canvas>()->GetCamera()) camera->Owner().Destroy();
    screen->Destroy();
}
