/*
 * Draws a person into the image of a view. The handler gives each widget a controller with an
 * origin and a render layer, which keep its person apart from the others. The controller's fiber
 * places the person, starts the first animations, sets up a camera and lights for that layer, and
 * then reveals the image. Later requests for animations arrive through the widget's event. On
 * teardown, the layer and the origin are given back and the controller is destroyed.
 */
#include "CharacterWidgetController.h"

#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/light.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/cameras/CameraFactory.h"
#include "story/characters/model/LumoraCharactersSetup.h"
#include "story/locations/GameObjectId.h"

#include <algorithm>

CharacterWidgetController::CharacterWidgetController(CharacterWidget& widget,
                                                     const WidgetPeopleServices& services,
                                                     Vector3 origin, int layer)
    : widget_(widget),
      origin_(origin),
      layer_(layer),
      people_(services, layer),
      animationChangeRequested_(widget.AnimationChangeRequested.Connect(
          [this](const CharacterWidgetAnimationData& data) { PlayAnimations(data); })),
      fiber_(LoadCharacterAndRender()) {}

CharacterWidgetController::~CharacterWidgetController() {
    // Stops the routine first, since it uses the members that are cleared here. The picture goes
    // before the node of the camera that it was made with.
    fiber_.Terminate();
    picture_.reset();
    if (cameraNode_) cameraNode_->Destroy();
}

// Shows the image two frames later, because the person isn't dressed until then.
Routine CharacterWidgetController::LoadCharacterAndRender() {
    const Ref<TextureImage> image = widget_.Image();
    // Hidden until the end of this routine. If the person can't be placed, it stays hidden.
    image->SetEnabled(false);
    const std::string id = widget_.Character().guid;
    co_yield people_.placement.PlaceCharacter(
        id, {.position = origin_, .rotation = Quaternion::FromAngles({0, 180, 0})});
    Node* const character = people_.placement.GetPlacedCharacter(id);
    if (!character) co_return;
    // The layer makes the id differ between widgets that are open together: layer 20 gives
    // "CharacterWidgetCharacter20". It must come after the lookup above, which uses the original
    // id.
    if (auto* const name = character->Find<IObjectId>())
        name->SetId("CharacterWidgetCharacter" + std::to_string(layer_));
    animator_ = character->Find<ICharacterAnimator>();
    // Needs animator_, which is set just above. A cross-fade of 0 starts the first pose at once.
    PlayAnimations({widget_.BodyAnimation(), widget_.FaceAnimation(), 0});
    picture_.emplace(*image, CreateCamera(), [this] { return GetRenderTextureSize(); });
    co_yield FiberHelper::WaitForFrames(2);
    // The view may have closed during the two frames.
    if (image) image->SetEnabled(true);
}

// The node lies in the persistent scene and not below the view, so it doesn't go away with the
// view. The destructor destroys it through cameraNode_.
Camera& CharacterWidgetController::CreateCamera() {
    Node& node = NodeTree::Current().PersistentScene().AddChild("CharacterWidgetCamera");
    cameraNode_ = node;
    // The lights are copied below the camera's node, so they move with it and are destroyed with
    // it. Their mask keeps them from lighting the people of other widgets.
    if (Node* const lights = LumoraCharactersSetup::Get().characterLightTemplate.Copy(node))
        for (Light* const light : lights->FindAllBelow<Light>(Search::All))
            light->layers = RenderLayers::Mask(layer_);
    Camera& camera = node.Add<Camera>();
    camera.layers = RenderLayers::Mask(layer_);
    camera.perspective = true;
    camera.near = 0.1f;
    camera.far = 10;
    camera.order = CameraFactory::drawOrder - 1;  // drawn before the view that shows the picture
    // An alpha of 0 leaves the picture transparent around the person.
    camera.background = {1, 1, 1, 0};
    const AspectRatioSettings& shape = widget_.AspectRatioSettings();
    // 300 by 400 pixels, for example, give a ratio of 0.75. yPixels mustn't be 0 when the override
    // is on.
    if (shape.overrideAspectRatio)
        camera.ownProjection = Projection::Perspective(
            camera.fieldOfView, shape.xPixels / shape.yPixels, camera.near, camera.far);
    // The widget's camera position is relative to the person, who stands at origin_.
    node.SetWorldPosition(origin_ + widget_.CameraPosition());
    node.SetWorldRotation(Quaternion::FromAngles(widget_.CameraRotation()));
    return camera;
}

// With the override, the picture is the same share of the screen as the image is of the given
// pixels. An image of 150 by 200 with 300 by 400 pixels gets half the screen's width and half its
// height.
Vector2 CharacterWidgetController::GetRenderTextureSize() const {
    const Node& image = widget_.Image().Owner();
    const AspectRatioSettings& shape = widget_.AspectRatioSettings();
    if (!shape.overrideAspectRatio) return WidgetPicture::SizeOnScreen(image);
    const Vector2 size = image.GetRectangle().Size();
    return {size.x / shape.xPixels * screenSize.x, size.y / shape.yPixels * screenSize.y};
}

void CharacterWidgetController::PlayAnimations(const CharacterWidgetAnimationData& data) {
    // Requests that come before the person is loaded are dropped, not kept for later.
    if (!animator_) return;
    const AnimationPlayback how{.allowInAnimation = false,
                                .allowOutAnimation = false,
                                .crossFadeDuration = data.CrossFadeDuration};
    animator_->PlayAnimation(data.BodyAnimation, CharacterAnimationLayer::Primary, how);
    // Without a name for the face, the face goes on with what it was playing.
    if (!data.FaceAnimation.empty())
        animator_->PlayAnimation(data.FaceAnimation, CharacterAnimationLayer::Secondary, how);
}

WidgetReport CharacterWidgetController::Report() const {
    return ReportOf("person", widget_.Image(), layer_, origin_);
}

// ---------------------------------------------------------------- all widgets
void CharacterWidgetHandler::InitializeComponent(CharacterWidget& component) {
    // The origin is registered for this widget, so TeardownComponent has to unregister the same
    // one.
    const Vector3 origin = originCalculator_.RegisterAndGetOrigin(component);
    controllers_.emplace_back(
        &component, std::make_unique<CharacterWidgetController>(component, services_, origin,
                                                                layers_.GetNextLayerIndex()));
}

void CharacterWidgetHandler::TeardownComponent(CharacterWidget& component) {
    const auto found =
        std::ranges::find(controllers_, &component, [](auto& one) { return one.first; });
    if (found == controllers_.end()) return;
    // The layer is read from the controller, so this must come before the erase that destroys it.
    layers_.ReleaseLayer(found->second->Layer());
    originCalculator_.Unregister(component);
    controllers_.erase(found);
}

std::vector<WidgetReport> CharacterWidgetHandler::Report() const {
    std::vector<WidgetReport> all;
    for (const auto& [widget, controller] : controllers_) all.push_back(controller->Report());
    return all;
}
