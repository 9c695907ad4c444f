// One use of a booster, from the tap on its button until another one can be chosen.
#pragma once
#include "board/boosters/IBoosterUtility.h"
#include "engine/node/object.h"

#include <memory>

struct IBoosterDefinition;
struct IGameboardFacade;
struct IInGameBoosterPanelComponent;

class BoosterFlow : public IBoosterResultHandler, public std::enable_shared_from_this<BoosterFlow> {
public:
    struct Callbacks {
        // `triggered` is called when the booster acts, `ended` when the flow ends, whether the
        // booster was used or not.
        std::function<void()> triggered, ended;
    };

    BoosterFlow(const IBoosterDefinition& booster, IGameboardFacade& gameboard,
                IInGameBoosterPanelComponent& panel, Callbacks callbacks);

    Routine Run();  // keeps this object alive
    void BoosterTriggered() override;
    void BoosterCancelled() override { wasCancelled_ = true; }

private:
    Routine Use();
    Routine CoolDown(float seconds);
    bool CanContinue() const;
    void End();

    const IBoosterDefinition& booster_;
    const std::string boosterId_;
    IGameboardFacade& gameboard_;
    IBoosterUtility& boosterUtility_;
    const Ref<IInGameBoosterPanelComponent> panel_;
    const Callbacks callbacks_;
    bool wasCancelled_ = false;
};
