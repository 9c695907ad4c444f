#include "PresenterWardrobeFlow.h"

#include "BackStageCharacterAnimator.h"
#include "BackStageTutorial.h"
#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/Character.h"
#include "story/customization/choosing/IChooseCustomizationCameraAnimator.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/customization/choosing/ICustomizationAvailabilityProvider.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/stage/spinning/ICharacterSpinnerController.h"

PresenterWardrobeFlow::PresenterWardrobeFlow(
    const PresenterWardrobeServices& services, std::shared_ptr<Character> character,
    BackStageTutorialModel& tutorialModel, const BackStageCharacterAnimatorHandler& animatorHandler)
    : services_(services),
      character_(std::move(character)),
      tutorialModel_(tutorialModel),
      animatorHandler_(animatorHandler) {}

PresenterWardrobeFlow::~PresenterWardrobeFlow() = default;

Routine PresenterWardrobeFlow::Run() {
    const std::vector<SharedCustomizable> all = FindCustomizables();
    if (all.empty()) co_return;
    auto& cameras = services_.chooseCustomizationCameraAnimatorFactory;
    cameraAnimator_ = cameras.Create(SnapToFirst::No);
    cameraShiftAnimator_ = cameras.CreateShiftAnimator(ShiftCameraAnimatorMode::Smooth);
    pivot_ = services_.characterSpinnerController.TryCreateSpinnerPivot(*character_);
    co_yield ::OnExit([self = shared_from_this()] { self->Release(); });

    tutorialModel_.OnWardrobeFlow();
    isDressing_ = true;
    animatorHandler_.EnterWardrobeState();
    SetOthersVisible(false);
    co_yield RunFlow(services_.chooseCustomizationFlowFactory.CreateFlow(
        all.front(), {.CanCancel = true,
                      .UserInitiated = true,
                      .ExitFlow = StartExitFlow(),
                      .OverrideAvailableCustomizables = all}));
    EndDressing();
    while (!exitAnimator_.IsTerminated()) co_yield NextStep;
}

// Lists clothes first, then hair and make-up, in the order of the person's nodes; the rest last.
std::vector<SharedCustomizable> PresenterWardrobeFlow::FindCustomizables() const {
    std::vector<SharedCustomizable> own = character_->FindAllUserSelectableCustomizables(), all;
    const Node* const body =
        services_.characterPlacementController.GetPlacedCharacter(character_->CharacterId());
    if (own.empty() || !body) return own;
    const auto spots = body->FindAllBelow<ICustomizableVisualizer>(Search::All);
    for (const CustomizableType type : {CustomizableType::Wardrobe, CustomizableType::Salon})
        for (const ICustomizableVisualizer* const spot : spots) {
            auto marked =
                services_.customizablesRegistry.TryGetCustomizableFromId(spot->CustomizableId());
            if (spot->Type() == type && marked && HasChoosableVariation(marked))
                all.push_back(std::move(marked));
        }
    for (SharedCustomizable& one : own)
        if (!Contains(all, one)) all.push_back(std::move(one));
    return all;
}

bool PresenterWardrobeFlow::HasChoosableVariation(const SharedCustomizable& customizable) const {
    return std::ranges::any_of(customizable->Variations(), [&](const SharedVariation& variation) {
        return !variation->Id().empty() && variation->IsUserSelectable() &&
               services_.availability.IsVariationVisible(customizable, variation);
    });
}

void PresenterWardrobeFlow::SetOthersVisible(bool shown) const {
    for (const auto& [id, other] : services_.characterPlacementController.IteratePlacedCharacters())
        if (other && id != character_->CharacterId()) other->SetActive(shown);
}

// ---------------------------------------------------------------- the way back
Routine PresenterWardrobeFlow::StartExitFlow() {
    exitAnimator_.Start(ExitFlow());
    co_return;
}

Routine PresenterWardrobeFlow::ExitFlow() {
    if (cameraAnimator_ && cameraShiftAnimator_)
        co_yield FiberHelper::RunParallel(
            {cameraShiftAnimator_->AnimatedRelease(), cameraAnimator_->ReturnToStartingPosition()});
}

void PresenterWardrobeFlow::EndDressing() {
    if (!std::exchange(isDressing_, false)) return;
    SetOthersVisible(true);
    animatorHandler_.ExitWardrobeState(character_->CharacterId());
    services_.characterSpinnerController.RemoveSpinnerPivot(std::exchange(pivot_, nullptr));
}

void PresenterWardrobeFlow::Release() {
    EndDressing();
    exitAnimator_.Terminate();
    cameraAnimator_->Release();
    cameraShiftAnimator_->Release();
}
