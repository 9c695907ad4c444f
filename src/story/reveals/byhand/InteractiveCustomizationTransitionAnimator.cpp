#include "InteractiveCustomizationTransitionAnimator.h"

#include "InteractiveChangeCustomizationAction.h"
#include "PictureFrame.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/quality.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "foundation/text/strings.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/customization/core/ICustomizable.h"
#include "story/cutscenes/IPauseController.h"
#include "story/reveals/LookPreloader.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

using Type = InteractiveCustomizationTransitionType;

// ---------------------------------------------------------------- names
std::string InteractiveCustomizationTransitionAnimator::GetEffectID(Type type) {
    return std::string(EffectIDPrefix) + std::string(NameOfChoice(type));
}

std::vector<std::string> InteractiveCustomizationTransitionAnimator::IterateAnimationTypes() {
    const std::size_t count = Split(NamesOf(Type()), ',').size();
    std::vector<std::string> ids;
    for (std::size_t i = 0; i < count; ++i) ids.push_back(GetEffectID(Type(i)));
    return ids;
}

std::optional<Type>
InteractiveCustomizationTransitionAnimator::IsInteractiveCustomizationTransition(
    std::string_view effectId) {
    const std::vector<std::string> ids = IterateAnimationTypes();
    const auto found = std::ranges::find(ids, effectId);
    return found == ids.end() ? std::nullopt : std::optional(Type(found - ids.begin()));
}

// ---------------------------------------------------------------- views
IInteractiveTransitionView&
InteractiveCustomizationTransitionAssets::CreatePaintInteractiveTransitionView() {
    return CreateView<IInteractiveTransitionView>(
        "InteractiveCustomizationTransitions/PaintInteractiveTransitionView");
}
IInteractiveTransitionView&
InteractiveCustomizationTransitionAssets::CreatePeelInteractiveTransitionView() {
    return CreateView<IInteractiveTransitionView>(
        "InteractiveCustomizationTransitions/PeelInteractiveTransitionView");
}
IInteractiveTransitionView&
InteractiveCustomizationTransitionAssets::CreateTapInteractiveTransitionView() {
    return CreateView<IInteractiveTransitionView>(
        "InteractiveCustomizationTransitions/TapInteractiveTransitionView");
}

IInteractiveTransitionView& InteractiveCustomizationTransitionAnimator::CreateView() {
    IInteractiveTransitionView& view =
        interactionType_ == Type::Paint  ? assets_.CreatePaintInteractiveTransitionView()
        : interactionType_ == Type::Peel ? assets_.CreatePeelInteractiveTransitionView()
                                         : assets_.CreateTapInteractiveTransitionView();
    viewInstance_ = dynamic_cast<IView&>(view);
    view.Init(interactionType_, options_.tutorialText);
    return view;
}

// ---------------------------------------------------------------- playing
InteractiveCustomizationTransitionAnimator::InteractiveCustomizationTransitionAnimator(
    Type type, const InteractiveTransitionServices& services, CustomizationTransition transition,
    Options wish)
    : interactionType_(type),
      effectId_(NameOfChoice(type)),
      services_(services),
      transition_(std::move(transition)),
      options_(std::move(wish)) {}

// If the looks can't be loaded or no pictures can be taken, this ends without a view, and the
// caller shows the new look.
Routine InteractiveCustomizationTransitionAnimator::PlaySwapAnimation() {
    isSkippable_ = false;
    const EnumeratorResult<bool> areThere;
    co_yield services_.looks.Load(transition_, areThere);
    if (!areThere.value || !Renderer::Current() || !services_.locationCamera.TryGetCamera())
        co_return;
    if (options_.interruptedSkip)
        services_.characterAnimationController.SetNormalizedAnimationTime(0.5f);
    co_yield NextStep;
    co_yield OnExit([this] { Resume(); });
    Pause();
    co_yield NextStep;
    IInteractiveTransitionView& view = CreateView();
    if (Setup(view)) co_yield Play(view);
}

Routine InteractiveCustomizationTransitionAnimator::Play(IInteractiveTransitionView& view) {
    const Ref<IView> shown = viewInstance_;
    co_yield services_.viewStack.PushView(shown, Animate::Yes);
    const auto layer = shown ? services_.viewStack.FindLayer(*shown) : nullptr;
    if (!layer) co_return;
    if (IViewCamera* const camera = layer->GetCamera(); camera && camera->VellumCamera())
        view.SetViewCamera(*camera->VellumCamera());
    isSkippable_ = true;
    co_yield FiberHelper::RunWhile(view.RemoveFlow(), [shown] { return bool(shown); });
    isSkippable_ = false;
    if (shown && services_.viewStack.FindLayer(*shown))
        co_yield services_.viewStack.PopView(shown, Animate::Yes);
}

void InteractiveCustomizationTransitionAnimator::Pause() {
    services_.pauseController.SetPaused(true);
    services_.locationCamera.SetHandheldPaused(true);
}

// Called however the change ends.
void InteractiveCustomizationTransitionAnimator::Resume() {
    isSkippable_ = false;
    if (viewInstance_) services_.viewStack.RemoveView(*viewInstance_);
    services_.locationCamera.SetHandheldPaused(false);
    services_.pauseController.SetPaused(false);
}

void InteractiveCustomizationTransitionAnimator::CleanUp() {
    animationData_ = {};
    if (viewInstance_) viewInstance_->Root().Destroy();
    viewInstance_ = {};
}

// ---------------------------------------------------------------- the pictures
// In smaller pictures, TapInteractiveTransitionView would overlook larger things, because it
// ignores pieces of up to 32 pixels.
std::shared_ptr<Target> InteractiveCustomizationTransitionAnimator::TakePicture() const {
    const bool isSlow =
        services_.deviceTier.CurrentTier() == TierType::Low || graphicsFacts.usesSoftwareRendering;
    const int size = isSlow ? 1024 : 2048;
    const TargetOptions options{.depth = true, .samples = drawQuality.Samples()};
    const std::shared_ptr<Target> picture = TakeTarget(size, size, options);
    services_.locationCamera.TryGetCamera()->DrawOnto(*picture);
    return picture;
}

// Changes the look at once. Otherwise, furniture would only change in the next frame, and both
// pictures would be the same.
void InteractiveCustomizationTransitionAnimator::ChangeLook() {
    const auto withoutAnimation =
        services_.looks.SuppressAnimations(transition_.customizable->Id());
    if (ApplyToModel) ApplyToModel();
}

// Takes both pictures in one step, so that nothing else has moved. False if they don't differ.
bool InteractiveCustomizationTransitionAnimator::Setup(IInteractiveTransitionView& view) {
    InteractiveCustomizationTransitionAnimationData& data = animationData_;
    const std::shared_ptr<Target> before = TakePicture();
    if (auto* const frame = viewInstance_->Root().FindBelow<PictureFrame>(Search::All))
        frame->OnPictureTaken(services_.locationCamera);
    data.BeforeTexture = before;
    view.SetTextures(data);
    ChangeLook();

    const Bitmap old = before->Read(), changed = TakePicture()->Read();
    const auto differences = [&](const Bitmap& of, const Bitmap& from, auto& texture,
                                 auto& pixels) {
        pixels = std::make_shared<Bitmap>(Differences(of, from, options_.differencesTolerance));
        texture = std::make_shared<Texture>(*pixels);
        return std::ranges::any_of(pixels->pixels, [](std::uint32_t pixel) { return pixel != 0; });
    };
    bool differs = true;
    if (view.BeforeTextureShouldBeDifferences())
        differs = differences(old, changed, data.BeforeTexture, data.BeforePixels);
    if (view.RequireAfterTexture())
        differs = differences(changed, old, data.AfterTexture, data.AfterPixels);
    data.DifferencesGenerated = true;
    view.SetTextures(data);
    return differs;
}

Bitmap InteractiveCustomizationTransitionAnimator::Differences(const Bitmap& of, const Bitmap& from,
                                                               float tolerance) {
    constexpr std::uint32_t opaque = 255u << 24;
    const int least = int(tolerance * 255);
    Bitmap result(of.width, of.height);
    for (std::size_t i = 0; i < of.pixels.size(); ++i) {
        const std::uint32_t a = of.pixels[i], b = from.pixels[i];
        const int red = std::abs(int(a & 255) - int(b & 255));
        const int green = std::abs(int(a >> 8 & 255) - int(b >> 8 & 255));
        const int blue = std::abs(int(a >> 16 & 255) - int(b >> 16 & 255));
        result.pixels[i] = std::max({red, green, blue}) > least ? a | opaque : 0;
    }
    return result;
}

// ---------------------------------------------------------------- factory
std::shared_ptr<ICustomizationTransitionAnimator>
InteractiveCustomizationTransitionAnimatorFactory::CreateAnimator(
    const CustomizationTransition& transition) {
    using Animator = InteractiveCustomizationTransitionAnimator;
    using Record = InteractiveChangeCustomizationActionData;
    if (!transition.fromAction || typeid(*transition.fromAction) != typeid(Record)) return nullptr;
    const auto type =
        Animator::IsInteractiveCustomizationTransition(transition.overrideAnimator.value_or(""));
    if (!type) return nullptr;
    const auto& record = static_cast<const Record&>(*transition.fromAction);
    return std::make_shared<Animator>(
        *type, services_, transition,
        Animator::Options{record.Text, record.DifferencesTolerance, record.InterruptedSkip});
}
