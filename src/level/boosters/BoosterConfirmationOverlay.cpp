/*
 * Creates, shows and removes the overlay of the booster in use. The container copies the overlay's
 * template, starts its animation and, if the overlay has a confirmation button, turns off the
 * board's input until an answer arrives. Hiding clears overlay_ at once, while a separate fiber
 * plays the closing animation and destroys the node. ShowOverlay waits for that fiber first, so
 * two overlays don't overlap. The overlay itself runs the animations of the items below it and
 * highlights the cells that the booster can target.
 */
#include "BoosterConfirmationOverlay.h"

#include "BoosterOverlayDatabase.h"
#include "board/boosters/IBoosterUtility.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/highlights/BoardHighlightSystem.h"
#include "engine/canvas/text.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "level/start/IBoosterModel.h"
#include "ui/languages/L.h"
#include "ui/views/masks/MaskedVeil.h"

// ---------------------------------------------------------------- dimming
void BoosterOverlayFade::Members(MemberList& m) {
    m("image", image_);
    m("overlayFadeOutDuration", overlayFadeOutDuration_);
    m("overlayFadeInDuration", overlayFadeInDuration_);
    m("overlayAlpha", overlayAlpha_);
}

void BoosterOverlayFade::Set(float alpha) {
    // A veil is dimmed by its strength, other graphics by the alpha of their colour.
    if (auto* const veil = dynamic_cast<MaskedVeil*>(image_.Get()))
        veil->strength = alpha;
    else
        image_->colour.a = alpha;
}

// Static and holding a Ref, so that the loop simply ends if the node is destroyed during the fade.
Routine BoosterOverlayFade::Fade(Ref<BoosterOverlayFade> fade, float from, float to,
                                 float duration) {
    for (float time = 0; fade && time < duration; time += frameClock.step) {
        // Linear: from 0 to 0.5 in 0.25 seconds, the alpha is 0.2 after 0.1 seconds.
        fade->Set(from + (to - from) * time / duration);
        co_yield NextStep;
    }
    // The loop stops before it sets the final value. With a duration of 0 this is the only step,
    // and nothing is divided by zero.
    if (fade) fade->Set(to);
}

// ---------------------------------------------------------------- the question
void BoosterConfirmationButton::Actions(ActionList& a) {
    a("InvokeClick", [this] { OnClick.Raise(); });
    a("InvokeCancel", [this] { OnCancel.Raise(); });
}

// Both events must outlive this routine, which holds pointers to them.
static Routine WaitForAnswer(Event<>* yes, Event<>* no, EnumeratorResult<bool> answer) {
    // Kept apart from the answer, because false is an answer too.
    bool isDone = false;
    const auto take = [&](bool agrees) {
        answer.value = agrees;
        isDone = true;
    };
    const Connection agreed = yes->Connect([&] { take(true); });
    const Connection refused = no->Connect([&] { take(false); });
    while (!isDone) co_yield NextStep;
}

Routine BoosterConfirmationButton::WaitForConfirmationButton(EnumeratorResult<bool> doBooster) {
    return WaitForAnswer(&OnClick, &OnCancel, std::move(doBooster));
}

// ---------------------------------------------------------------- the overlay
void BoosterConfirmationOverlay::Members(MemberList& m) {
    m("title", title_);
    m("boosterInfoText", boosterInfoText_);
    m("background", background_);
}

// Does the same as a press next to the board.
void BoosterConfirmationOverlay::Actions(ActionList& a) {
    a("PutDown", [this] {
        // Does nothing if the board's visuals don't take this kind of input.
        if (auto* const board = dynamic_cast<IGameBoardInputMapping*>(gameboard_->Visuals()))
            board->PressedOutside.Raise();
    });
}

// Has to run before Show and before a press, which both use gameboard_.
void BoosterConfirmationOverlay::Initialize(IGameboardFacade& gameboard,
                                            const IBoosterDefinition& boosterInfo) {
    gameboard_ = &gameboard;
    boardHighlights_ = gameboard.Visuals()->VisualBoard()->Find<IBoardHighlights>();
    if (title_) title_->Set(L::Get(boosterInfo.MetaData().name));
    if (boosterInfoText_) boosterInfoText_->Set(L::Get(boosterInfo.MetaData().inGameDescription));
}

std::vector<IBoosterOverlayAnimatedItem*> BoosterConfirmationOverlay::AnimatedItems() const {
    return Owner().FindAllBelow<IBoosterOverlayAnimatedItem>();
}

// Tutorials dim the screen themselves.
Routine BoosterConfirmationOverlay::Show() {
    const bool inTutorial = gameboard_->IsPlayingTutorial();
    if (background_) background_->SetActive(!inTutorial);
    if (!inTutorial) ShowHighlights();
    std::vector<Routine> routines;
    for (auto* const item : AnimatedItems()) routines.push_back(item->Show());
    return FiberHelper::RunParallel(std::move(routines));
}

// Leaves the highlights on while the items fade out. OnDestroyed removes them.
Routine BoosterConfirmationOverlay::Hide() {
    std::vector<Routine> routines;
    for (auto* const item : AnimatedItems()) routines.push_back(item->Hide());
    return FiberHelper::RunParallel(std::move(routines));
}

// Regions that aren't being played stay dimmed. They can reach behind the buttons.
static std::vector<Coord> CellsToHighlight(IGameboardFacade& gameboard) {
    std::vector<Coord> cells = gameboard.BoosterUtility()->GetBoosterTargetCoords();
    const auto* const regions = gameboard.GetSystem<ILevelRegionSystem>();
    // Without a region system or an active region, all target cells stay in the list.
    if (const LevelRegion* const active = regions ? regions->ActiveRegion() : nullptr)
        std::erase_if(cells, [active](Coord at) { return !active->Contains(at); });
    return cells;
}

void BoosterConfirmationOverlay::ShowHighlights() {
    if (!boardHighlights_) return;
    hasHighlights_ = true;
    TutorialHighlightsRenderFeature::RuntimeToggle = true;
    // Passes a function instead of a list, so that the cells are worked out when the highlights
    // ask for them.
    boardHighlights_->Show([gameboard = gameboard_] { return CellsToHighlight(*gameboard); });
}

void BoosterConfirmationOverlay::HideHighlights() {
    // The toggle is shared, so it is only switched off by an overlay that has switched it on. One
    // shown in a tutorial leaves it alone.
    if (!std::exchange(hasHighlights_, false)) return;
    if (boardHighlights_) boardHighlights_->Hide();
    TutorialHighlightsRenderFeature::RuntimeToggle = false;
}

// ---------------------------------------------------------------- the container
Routine BoosterConfirmationOverlayContainer::ShowOverlay(
    std::string boosterId, const IBoosterDefinition& boosterInfo, IGameboardFacade& gameboard,
    EnumeratorResult<bool> boosterTriggeredFromOverlay) {
    // The definition and the gameboard are passed on as pointers and must outlive the routine.
    return AskForConfirmation(*this, std::move(boosterId), &boosterInfo, &gameboard,
                              std::move(boosterTriggeredFromOverlay));
}

Routine BoosterConfirmationOverlayContainer::AskForConfirmation(
    Ref<BoosterConfirmationOverlayContainer> container, std::string boosterId,
    const IBoosterDefinition* boosterInfo, IGameboardFacade* gameboard,
    EnumeratorResult<bool> agreed) {
    // The result for each early exit below, and for a question that is cut short.
    agreed.value = false;
    while (!container->hideOverlayFiber_.IsTerminated()) co_yield NextStep;
    // Asking again while an overlay is open closes it, without opening a new one.
    if (container->overlay_) {
        container->HideOverlay();
        co_return;
    }
    container->CreateOverlay(boosterId, *boosterInfo, *gameboard);
    const Ref<BoosterConfirmationOverlay> overlay = container->overlay_;
    if (!overlay) co_return;
    // Runs in its own fiber, so the player can answer before the overlay has fully appeared.
    container->showOverlayFiber_.Start(overlay->Show());
    auto* const question = overlay->Owner().FindBelow<BoosterConfirmationButton>();
    // No button means no question: the overlay stays open with the board's input on, so that the
    // player can aim.
    if (!question) co_return;
    gameboard->BoardInput().DisableInput();
    // Registered before the wait, so that input comes back and the overlay closes even if the flow
    // is stopped before an answer. The container may be gone by then.
    co_yield OnExit([gameboard, container] {
        gameboard->BoardInput().EnableInput();
        if (container) container->HideOverlay();
    });
    co_yield question->WaitForConfirmationButton(agreed);
}

void BoosterConfirmationOverlayContainer::CreateOverlay(const std::string& boosterId,
                                                        const IBoosterDefinition& boosterInfo,
                                                        IGameboardFacade& gameboard) {
    const auto* const database =
        Templates::Current().FindData<BoosterOverlayDatabase>(BoosterOverlayDatabase::path);
    const auto* const found =
        database ? database->TryGetBoosterOverlayConfiguration(boosterId) : nullptr;
    // A booster without a configured overlay leaves overlay_ empty, and AskForConfirmation then
    // ends with false.
    if (!found) return;
    Node* const made = found->overlay.Copy(Owner(), Json::Table({{"id", boosterId}}));
    overlay_ = made ? made->Find<BoosterConfirmationOverlay>() : nullptr;
    if (!overlay_) return;
    made->SetLayerRecursively(Owner().layer);
    overlay_->Initialize(gameboard, boosterInfo);
}

Routine BoosterConfirmationOverlayContainer::HideOverlayFlow(
    Ref<BoosterConfirmationOverlay> overlay) {
    co_yield overlay->Hide();
    // The overlay can be destroyed along with its parent while it is fading out.
    if (overlay) overlay->Owner().Destroy();
}

void BoosterConfirmationOverlayContainer::HideOverlay() {
    if (!overlay_ || !hideOverlayFiber_.IsTerminated()) return;
    // Stopped first, or the opening and closing fades would both set the alpha.
    showOverlayFiber_.Terminate();
    // Emptying overlay_ here makes IsPromptOpen false at once and a second HideOverlay harmless,
    // although the node still exists until the animation ends.
    hideOverlayFiber_.Start(HideOverlayFlow(std::exchange(overlay_, {})));
}

bool BoosterConfirmationOverlayContainer::IsPromptOpen() const {
    // An overlay that only explains the booster has no button and doesn't count as a prompt.
    return overlay_ && overlay_->Owner().FindBelow<BoosterConfirmationButton>();
}
