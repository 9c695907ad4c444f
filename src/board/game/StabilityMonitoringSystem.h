// Decides when a board has settled. Until then, most kinds of levels can't be won or lost.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"

struct IGravitySystem;

struct StabilitySettings final : SettingsBlock {
    int settleFrames = 2;      // stableDuration counts from this calm tick on
    float stableDuration = 1;  // seconds of calm after which the board is stable

    void Members(MemberList& m) override {
        m("settleFrames", settleFrames);
        m("stableDuration", stableDuration);
    }
};

class StabilityMonitoringSystem final : public ISystem,
                                        public ITickableSystem,
                                        public IBoardStability {
public:
    explicit StabilityMonitoringSystem(IGameBoard& gameBoard);

    void Start() override;
    void Tick() override;
    bool IsBoardStable() const override;
    float StableDuration() const { return stableDuration_; }  // seconds of calm so far

private:
    bool IsAnythingBusy() const;
    void BecomeUnstable();

    IGameBoard& gameBoard_;
    const StabilitySettings& settings_;
    const IGravitySystem* gravitySystem_ = nullptr;
    std::vector<IWorkingSystem*> workingSystems_;
    int settleFrames_ = 0;  // calm ticks that are still needed
    float stableDuration_ = 0;
    std::vector<Connection> connections_;
};
