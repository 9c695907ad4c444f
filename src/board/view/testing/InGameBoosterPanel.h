// Offers every booster of the board, and shows if the chosen one is waiting for a tap.
#pragma once
#include "board/boosters/IBoosterUtility.h"
#include "engine/node/component.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

class Button;
class CanvasGroup;
class Text;

class InGameBoosterPanel : public Component, public IBoosterResultHandler {
public:
    void Members(MemberList& m) override;

    // If there are no boosters, the panel is hidden.
    void Initialize(IBoosterUtility* boosterUtility);
    void OnUpdate() override;

    void BoosterTriggered() override { pendingBooster_.clear(); }
    void BoosterCancelled() override { pendingBooster_.clear(); }

private:
    struct Offer {
        std::string id, name;
        Ref<Button> button;
        Ref<Text> label;
        Connection chosen;
    };

    void AddBoosterButton(const std::string& id, const std::string& name);
    void Choose(const std::string& id, const std::string& name);
    void Show();

    Ref<CanvasGroup> list_;
    Ref<Text> pendingLabel_;
    TemplatePath buttonTemplate_;
    IBoosterUtility* boosterUtility_ = nullptr;
    std::vector<Offer> offers_;
    std::string pendingBooster_;  // the name of a booster that waits for the player's tap
    Fiber boosterFiber_{FiberBucket::Manual};
};
