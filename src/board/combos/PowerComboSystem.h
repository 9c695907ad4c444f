// Runs the combos of the fifteen pairs of power pieces.
#pragma once
#include "IComboLogic.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/systems/ISystem.h"
#include "foundation/random/random.h"

#include <vector>

class IGameBoard;
struct IStatsTrackingSystem;

class PowerComboSystem final : public ISystem, public IPowerComboSystem, public IHashedSystem {
public:
    PowerComboSystem(IGameBoard& gameBoard, IStatsTrackingSystem* statsTrackingSystem);

    void DoCombo(Piece* moved, Piece* partner) override;
    bool HasLogicRunning() const override { return !runningLogics_.empty(); }
    IRandom& Random() override { return *random_; }
    void Members(MemberList& m) override;

private:
    struct ComboDefinition {
        // The pieces can be swapped in either order. Don't change the order here, because analytics
        // events name the combo after it: "v_h".
        std::string_view type0, type1;
        ComboLogicFactory comboLogicFactory;

        bool Matches(std::string_view a, std::string_view b) const;
    };

    struct Combo;

    const ComboDefinition* FindDefinition(const Piece& a, const Piece& b) const;
    Routine RunComboLogic(std::shared_ptr<Combo> combo);

    IGameBoard& gameBoard_;
    IStatsTrackingSystem* const statsTrackingSystem_;
    const std::unique_ptr<IRandom> random_;
    std::vector<ComboDefinition> definitions_;
    std::vector<const IComboLogic*> runningLogics_;  // in the order in which they started
};
