// Lets the player dress somebody backstage. Everybody else is hidden meanwhile.
#pragma once
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

class BackStageCharacterAnimatorHandler;
class BackStageTutorialModel;
class Character;
struct ICharacterPlacementController;
struct ICharacterSpinnerController;
struct IChooseCustomizationCameraAnimator;
struct IChooseCustomizationCameraAnimatorFactory;
struct IChooseCustomizationFlowFactory;
struct ICustomizablesRegistry;
struct ICustomizationAvailabilityProviderRegistry;
struct IShiftCameraAnimator;
struct ISpinnerPivot;

struct PresenterWardrobeServices {
    IChooseCustomizationFlowFactory& chooseCustomizationFlowFactory;
    IChooseCustomizationCameraAnimatorFactory& chooseCustomizationCameraAnimatorFactory;
    ICharacterSpinnerController& characterSpinnerController;
    ICharacterPlacementController& characterPlacementController;
    ICustomizablesRegistry& customizablesRegistry;
    ICustomizationAvailabilityProviderRegistry& availability;
};

class PresenterWardrobeFlow final : public IFlow,
                                    public std::enable_shared_from_this<PresenterWardrobeFlow> {
public:
    PresenterWardrobeFlow(const PresenterWardrobeServices& services,
                          std::shared_ptr<Character> character,
                          BackStageTutorialModel& tutorialModel,
                          const BackStageCharacterAnimatorHandler& animatorHandler);
    ~PresenterWardrobeFlow() override;
    Routine Run() override;

private:
    std::vector<SharedCustomizable> FindCustomizables() const;
    bool HasChoosableVariation(const SharedCustomizable& customizable) const;
    void SetOthersVisible(bool shown) const;
    Routine StartExitFlow();
    Routine ExitFlow();
    void EndDressing();
    void Release();

    const PresenterWardrobeServices& services_;
    const std::shared_ptr<Character> character_;
    BackStageTutorialModel& tutorialModel_;
    const BackStageCharacterAnimatorHandler& animatorHandler_;
    Fiber exitAnimator_;  // moves the camera back
    std::shared_ptr<IChooseCustomizationCameraAnimator> cameraAnimator_;
    std::shared_ptr<IShiftCameraAnimator> cameraShiftAnimator_;
    ISpinnerPivot* pivot_ = nullptr;
    bool isDressing_ = false;
};
