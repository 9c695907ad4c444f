// Links the blocks of each retractable blocker into a chain, and tracks what is left of it.
#pragma once
#include "IRetractableBlockerGroups.h"
#include "board/model/PieceTrackingList.h"
#include "board/systems/ISystem.h"

struct RetractableBlockerState;

// Links each block to the one it points at. There is no link if the chain may not bend there, or if
// another block is already linked to that one. Logs a warning instead of a link if a block points
// at another kind of blocker or back into its own chain.
namespace RetractableBlockerLinkedListBuilder {
void BuildLinkedList(const Pieces& pieces, const std::string& level);
}

// Blocks that are added after the level was loaded don't belong to any chain.
class RetractableBlockerSystem final : public ISystem,
                                       public ITickableSystem,
                                       public ILevelDataLoadingSystem,
                                       public IHashedSystem,
                                       public IRetractableBlockerGroups {
public:
    explicit RetractableBlockerSystem(Pieces& pieces);

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override { DestroySinglePieceGroups(); }
    void Tick() override;
    void Members(MemberList& m) override { m("check", shouldCheckSoloBlockers_); }

    int Count() const override { return int(groups_.size()); }
    int GetTotalHealthLeft() const override;
    int GetPositionOnGroup(const Piece& piece) const override;

private:
    using Group = RecycledList<Piece*>;  // from the root to the head

    void OnPieceRemoved(Piece& piece);
    void DestroySinglePieceGroups();

    Pieces& pieces_;
    PieceTrackingList blocks_;
    std::vector<Group> groups_;
    bool shouldCheckSoloBlockers_ = false;
    Connection removed_;
};
