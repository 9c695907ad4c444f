#include "ChooseCustomizationFlow.h"

#include "IChoosableCustomizable.h"
#include "IChooseCustomizationView.h"
#include "IChosenCustomizationValidator.h"
#include "ICustomizableVariationButtonFactory.h"
#include "ICustomizationSnapshot.h"
#include "ICustomizationTransitionController.h"
#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/characters/model/CharacterCustomizable.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"
#include "story/customization/view/CustomizationAssets.h"
#include "story/props/ICachedPropVariationLoader.h"
#include "story/props/IPropVisualizerController.h"
#include "ui/views/canvas/IViewFocusAnimatorController.h"
#include "ui/views/canvas/ViewFocusAnimator.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

static constexpr float secondsBeforeChange = 0.2f;

ChooseCustomizationFlow::ChooseCustomizationFlow(const ChooseCustomizationFlowServices& services,
                                                 SharedCustomizable customizable,
                                                 ChooseCustomizationFlowParameters parameters)
    : services_(services),
      initialCustomizable_(std::move(customizable)),
      parameters_(std::move(parameters)) {}

OpenedBy ChooseCustomizationFlow::GetOpenedBy() const {
    return parameters_.UserInitiated ? OpenedBy::Player : OpenedBy::Story;
}

Routine ChooseCustomizationFlow::Run() {
    services_.customizationModel.StartNonPersistedState();
    co_yield OnExit([this] { End(); });
    current_ = services_.choosableCustomizableFactory.Create(initialCustomizable_);
    co_yield services_.cachedPropVariationLoader.CacheVariations(current_->AllVariations());
    snapshot_ = services_.snapshotFactory.CreateSnapshot(current_->AllCustomizables());
    if (!CreateView()) co_return;
    ShowTabs();
    ShowCurrent();
    services_.events.FlowStarted.Raise(initialCustomizable_, GetOpenedBy());

    if (parameters_.HideViewsBelow) HideCamerasBelow();
    view_->HideFlowUI(true);
    view_->DisableAccept();
    std::vector<Routine> arrival{services_.viewStack.PushView(shownView_, Animate::Yes)};
    if (parameters_.EntryFlow) arrival.push_back(parameters_.EntryFlow);
    co_yield FiberHelper::RunParallel(std::move(arrival));
    view_->HideFlowUI(false);
    if (CanAcceptNothing()) view_->EnableAccept();

    co_yield RunChoice();
    co_yield Leave();
    if (answer_ == Answer::Accepted)
        co_yield services_.events.CustomizableSelectedFlow.InvokeAll(initialCustomizable_);
}

// Removes the view and saves the copy, however the flow ends. If it's cut short while the player
// tries something on, the old look comes back first, because the new one may not be paid for.
void ChooseCustomizationFlow::End() {
    if (isPreviewing_) snapshot_->Restore();
    RemoveView();
    ShowCamerasBelow();
    services_.events.FlowEnded.Raise(initialCustomizable_, GetOpenedBy());
    services_.cachedPropVariationLoader.ClearCache();
    services_.customizationModel.StopNonPersistedState(true);
}

// ---------------------------------------------------------------- what is on screen
bool ChooseCustomizationFlow::CreateView() {
    const ICustomizable* const main = current_->MainCustomizable().get();
    parameters_.ShowOptions = dynamic_cast<const CharacterCustomizable*>(main) ||
                              dynamic_cast<const AccessoryCustomizable*>(main);
    IChooseCustomizationView* const view = CustomizationAssets::CreateChooseCustomizationView();
    if (!view) return false;
    view_ = view;
    shownView_ = dynamic_cast<IView*>(view);
    if (parameters_.HideViewsBelow) shownView_->Root().Add<SuppressViewFocusAnimations>();
    return true;
}

void ChooseCustomizationFlow::ShowTabs() {
    if (!parameters_.OverrideAvailableCustomizables && !parameters_.ForcedCustomizables.empty())
        return ShowForcedTabs();
    view_->UpdateTabs(*current_,
                      parameters_.OverrideAvailableCustomizables
                          ? *parameters_.OverrideAvailableCustomizables
                      : parameters_.OnlyDisplayOneTab
                          ? std::vector<SharedCustomizable>{current_->MainCustomizable()}
                          : current_->ConnectedCustomizables(),
                      parameters_);
}

// The customizables that need a choice are the last tabs: those already chosen, and the next one.
void ChooseCustomizationFlow::ShowForcedTabs() {
    std::vector<SharedCustomizable> tabs = current_->ConnectedCustomizables(), reached;
    for (const SharedCustomizable& forced : parameters_.ForcedCustomizables) {
        std::erase(tabs, forced);
        if (IsCustomizableValid(*forced)) reached.push_back(forced);
    }
    tabs.insert(tabs.end(), reached.begin(), reached.end());
    if (SharedCustomizable next = GetNextForcedCustomizable()) tabs.push_back(std::move(next));
    view_->UpdateTabs(*current_, tabs, parameters_);
}

void ChooseCustomizationFlow::Show(const SharedCustomizable& customizable) {
    current_ = services_.choosableCustomizableFactory.Create(customizable);
    snapshot_ = services_.snapshotFactory.CreateSnapshot(current_->AllCustomizables());
    ShowCurrent();
}

// If the story asks for a choice that hasn't been made yet, and "nothing" is one of the looks,
// selects "nothing" from the start. Players who don't care can then go on without a tap on it.
void ChooseCustomizationFlow::PreselectNothing(const ICustomizable& customizable) {
    const auto isThis = [&](const SharedCustomizable& one) {
        return one->Id() == customizable.Id();
    };
    if (!std::ranges::any_of(parameters_.ForcedCustomizables, isThis) ||
        !customizable.GetVariation("") || IsCustomizableValid(customizable))
        return;
    isPreviewing_ = isNothingPreselected_ = true;  // if cut short here, the player is asked again
    services_.customizationModel.SetVariation(customizable.Id(), "");
}

// True even if "nothing" was chosen earlier, for example on another device.
bool ChooseCustomizationFlow::CanAcceptNothing() const {
    const ICustomizable& main = *current_->MainCustomizable();
    return !parameters_.UserInitiated && IsCustomizableValid(main) &&
           services_.customizationModel.TryGetVariation(main.Id()).value_or(std::nullopt) == "";
}

void ChooseCustomizationFlow::ShowCurrent() {
    const SharedCustomizable& main = current_->MainCustomizable();
    const SharedCustomizable& secondary = current_->SecondaryCustomizable();
    PreselectNothing(*main);
    view_->UpdateUI(*current_, services_.customizableVariationButtonFactory, parameters_);
    services_.events.CustomizableChanged.Raise(main);
    firstVariationChange_ = {};
    if (IsCustomizableValid(*main)) {
        view_->ShowSecondary();
        view_->EnableAccept();
    } else {
        view_->HideSecondary();
        view_->DisableAccept();
        firstVariationChange_ =
            view_->VariationChanged.Connect([this](const auto&, const auto& touched) {
                view_->ShowSecondary();
                view_->FocusMainVariation(touched->Id());
                firstVariationChange_ = {};
            });
    }
    view_->FocusMainVariation(InitialFocus(*main));
    if (secondary) view_->FocusSecondaryVariation(InitialFocus(*secondary));
    for (const SharedCustomizable& one : current_->AllCustomizables())
        services_.events.VariationsSeen.Raise(one, one->Variations());
}

// If the player has opened the choice, starts at the first new variation, because a mark on the
// main screen may have led the player there.
OptionalId ChooseCustomizationFlow::InitialFocus(const ICustomizable& customizable) const {
    if (parameters_.UserInitiated)
        for (const auto& [variation, button] : view_->Choices())
            if (button->IsMarkedNew() && customizable.GetVariation(variation->Id()) == variation)
                return variation->Id();
    return snapshot_->GetCurrentVariationId(customizable);
}

void ChooseCustomizationFlow::HideCamerasBelow() {
    for (const IView& view : services_.viewStack.Views()) {
        if (&view == services_.viewStack.TopView()) continue;
        const auto layer = services_.viewStack.FindLayer(view);
        Camera* const camera =
            layer && layer->GetCamera() ? layer->GetCamera()->VellumCamera() : nullptr;
        if (!camera || !camera->Enabled()) continue;
        camera->SetEnabled(false);
        hiddenCameras_.emplace_back(camera);
    }
}

void ChooseCustomizationFlow::ShowCamerasBelow() {
    for (const Ref<Camera>& camera : std::exchange(hiddenCameras_, {}))
        if (camera) camera->SetEnabled(true);
}

void ChooseCustomizationFlow::RemoveView() {
    firstVariationChange_ = {};
    connections_.clear();
    if (!shownView_) return;
    services_.viewStack.RemoveView(*shownView_);
    shownView_->Root().Destroy();
}

// ---------------------------------------------------------------- what the player does
// Only reacts while the player is choosing, so nothing changes while a choice is checked or shown.
void ChooseCustomizationFlow::ConnectEvents() {
    const auto listen = [this](auto& event, auto heard) {
        connections_.push_back(event.Connect([this, heard](const auto&... touched) {
            if (isWaitingForChoice_) heard(touched...);
        }));
    };
    listen(view_->CustomizableClicked, [this](const SharedCustomizable& tab) {
        if (tab == current_->MainCustomizable()) return;
        Accept();
        wasAcceptPressed_ = false;
        next_ = tab;
    });
    listen(view_->VariationChanged,
           [this](const SharedCustomizable& customizable, const SharedVariation& variation) {
               isPreviewing_ = true;
               isNothingPreselected_ = false;
               services_.customizationModel.SetVariation(customizable->Id(), variation->Id());
               services_.events.CustomizationSelectionChanged.Raise(
                   ChoiceOf(customizable, variation->Id()));
               view_->EnableAccept();
           });
    listen(view_->CancelClicked, [this] { answer_ = Answer::Cancelled; });
    listen(view_->AcceptClicked, [this] {
        Accept();
        wasAcceptPressed_ = true;
    });
}

// If the player has pressed both buttons, cancelling wins.
void ChooseCustomizationFlow::Accept() {
    if (answer_ == Answer::None) answer_ = Answer::Accepted;
}

Routine ChooseCustomizationFlow::RunChoice() {
    ConnectEvents();
    while (true) {
        answer_ = Answer::None;
        isWaitingForChoice_ = true;
        while (answer_ == Answer::None && view_) co_yield NextStep;
        isWaitingForChoice_ = false;
        if (answer_ != Answer::Accepted) {
            snapshot_->Restore();
            isPreviewing_ = false;
            if (shownView_)
                services_.viewFocusAnimatorController.StartExitAnimationsForView(*shownView_);
            co_return;
        }
        const ICustomizable& main = *current_->MainCustomizable();
        const std::string chosen = snapshot_->GetCurrentVariationId(main).value_or("");
        const bool wasOwned = services_.outfitsModel.IsPurchased(chosen);
        EnumeratorResult<bool> didPass;
        co_yield ValidateSelection(didPass);
        if (!didPass) {  // the player goes on choosing here
            next_ = nullptr;
            wasAcceptPressed_ = false;
            // Starts again if there was no valid variation before the refused one, because then
            // there is nothing to accept, or if the player has bought the dress but not its fabric,
            // because the dress still has a price.
            if (!IsCustomizableValid(main) ||
                services_.outfitsModel.IsPurchased(chosen) != wasOwned)
                ShowCurrent();
            continue;
        }
        // If the player only changes tabs, undoes the game's own selection of "nothing", because
        // the player hasn't chosen it.
        if (std::exchange(isNothingPreselected_, false) && !wasAcceptPressed_) snapshot_->Restore();
        ApplySelection();
        if (wasAcceptPressed_ && !parameters_.ForcedCustomizables.empty()) {
            next_ = GetNextForcedCustomizable();
            ShowForcedTabs();
        }
        if (!next_) break;
        Show(std::exchange(next_, nullptr));
    }
    services_.events.SelectionAccepted.Raise(initialCustomizable_);
    if (parameters_.UserInitiated)
        SaveNow();
    else
        co_yield AnimateChoice();
}

// Saves the choice before the view leaves and gifts are shown, because the player may close the
// game meanwhile. The choices of scenes are only saved in End(): until then, InterruptedSceneUndo
// reads the old looks from the save.
void ChooseCustomizationFlow::SaveNow() {
    services_.customizationModel.StopNonPersistedState(true);
    services_.customizationModel.StartNonPersistedState();
}

// Usually stops at the first refusal, because checking the next choice might sell it to the player.
Routine ChooseCustomizationFlow::ValidateSelection(EnumeratorResult<bool> didPass) {
    didPass.value = true;
    const std::vector<SharedCustomizable> all = current_->AllCustomizables();
    for (std::size_t i = 0; i < all.size() && didPass; ++i) {
        const OptionalId chosen = snapshot_->GetCurrentVariationId(*all[i]);
        const SharedVariation variation = chosen ? all[i]->GetVariation(*chosen) : nullptr;
        if (!variation) continue;
        EnumeratorResult<ChosenCustomizationValidatorResult> result;
        co_yield services_.chosenCustomizationValidator.ValidateSelection(all[i], variation,
                                                                          result);
        didPass.value = result.value == ChosenCustomizationValidatorResult::Passed;
        if (result.value != ChosenCustomizationValidatorResult::FailedRevert) continue;
        snapshot_->RestoreCustomizable(*all[i]);
        // Also takes back the fabric if the player leaves this tab or has no other dress.
        // Otherwise, it would be used up without the dress that it was chosen for.
        if (i == 0 && (next_ || !IsCustomizableValid(*all[i]))) snapshot_->Restore();
        didPass.value = next_ != nullptr;  // if the player has tapped another tab, this one is left
    }
}

void ChooseCustomizationFlow::ApplySelection() {
    for (const SharedCustomizable& one : current_->AllCustomizables())
        services_.events.CustomizationChosen.Raise(
            ChoiceOf(one, snapshot_->GetCurrentVariationId(*one)));
    snapshot_->Apply();
    isPreviewing_ = false;
}

// Hides the view, then shows the new looks in the place.
Routine ChooseCustomizationFlow::AnimateChoice() {
    const std::vector<SharedCustomizable> all = current_->AllCustomizables();
    services_.viewFocusAnimatorController.StartExitAnimationsForView(*shownView_);
    services_.events.StartApplyingSelection.Raise(current_->MainCustomizable(), GetOpenedBy());
    if (const auto layer = services_.viewStack.FindLayer(*shownView_)) {
        co_yield layer->AnimateOut();
        if (shownView_) shownView_->Root().SetActive(false);
    }
    for (const SharedCustomizable& one : all)
        services_.propVisualizerController.PlayBuildAnimation(one->Id());
    co_yield services_.transitionController.TransitionCustomizables(
        all, snapshot_, secondsBeforeChange, parameters_.CustomTransition, nullptr);
}

Routine ChooseCustomizationFlow::Leave() {
    if (parameters_.ExitFlow) co_yield parameters_.ExitFlow;
    if (!view_) co_return;
    view_->HideFlowUI(false);
    view_->DisableAccept();
    co_yield services_.viewStack.PopView(shownView_,
                                         parameters_.ExitFlow ? Animate::No : Animate::Yes);
    RemoveView();
}

// ---------------------------------------------------------------- what is chosen
bool ChooseCustomizationFlow::IsCustomizableValid(const ICustomizable& customizable) const {
    const OptionalId chosen =
        services_.customizationModel.TryGetVariation(customizable.Id()).value_or(std::nullopt);
    const SharedVariation variation = chosen ? customizable.GetVariation(*chosen) : nullptr;
    return variation &&
           (variation->IsUserSelectable() || services_.outfitsModel.IsPurchasable(*chosen));
}

SharedCustomizable ChooseCustomizationFlow::GetNextForcedCustomizable() const {
    for (const SharedCustomizable& forced : parameters_.ForcedCustomizables)
        if (!IsCustomizableValid(*forced)) return forced;
    return nullptr;
}

ChosenCustomization ChooseCustomizationFlow::ChoiceOf(SharedCustomizable customizable,
                                                      OptionalId variationId) const {
    const SharedVariation variation =
        variationId ? customizable->GetVariation(*variationId) : nullptr;
    std::string name = variation ? variation->name : variationId.value_or("");
    return {std::move(customizable), std::move(variationId), std::move(name), GetOpenedBy()};
}
