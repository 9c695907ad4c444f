// The current board. The run saves which cells are covered, and that determines what has been
// found. A merge may replace or end the run at any moment, so don't keep pointers to it.
#pragma once
#include "FindHiddenItemsBoards.h"
#include "FindHiddenItemsData.h"
#include "IFindHiddenItems.h"
#include "foundation/random/random.h"
#include "liveops/features/IFeatureManager.h"

struct IAccount;

class FindHiddenItemsPersistedState {
public:
    using Run = FindHiddenItemsInstanceCustomData;

    FindHiddenItemsPersistedState(IFeatureManager& features,
                                  const FindHiddenItemsFeatureHandler& handler)
        : features_(features), handler_(handler) {}

    std::shared_ptr<const Run> Get() const {  // an empty one if there is no run
        const auto run = features_.GetFeatureInstanceCustomData(handler_);
        return run ? run : std::make_shared<const Run>();
    }
    std::vector<FindHiddenItemsRewardTier> RewardTiers() const;

    template <class Change> void Set(Change change) {
        const auto run = features_.GetFeatureInstanceCustomData(handler_);
        if (!run) return;
        change(*run);
        features_.Save();
    }

private:
    IFeatureManager& features_;
    const FindHiddenItemsFeatureHandler& handler_;
};

// A single controller serves all boards. Its functions are about the board that was opened last.
class FindHiddenItemsGameboardStateController {
public:
    explicit FindHiddenItemsGameboardStateController(FindHiddenItemsPersistedState& state)
        : state_(state) {}

    // Continues with the saved board if it has this layout and isn't finished, otherwise covers all
    // cells.
    void Initialize(const FindHiddenItemsGameboardLayout& layout);
    bool CanContinue() const { return CanContinueWith(layout_); }
    // Also works for a layout that hasn't been opened yet.
    int CountObstaclesOn(const FindHiddenItemsGameboardLayout& layout) const;

    bool AreAllItemsFound() const { return AreAllFoundOn(layout_); }
    bool IsFound(const HiddenItemData& item) const { return IsFoundOn(layout_, item); }
    bool IsObstacleAt(int boardX, int boardY) const;
    // Returns the positional id of the thing that was found by this, or an empty string.
    std::string RemoveObstacle(int boardX, int boardY);
    int GetRemainingObstacleCount() const;  // -1: no board is open
    std::deque<bool> Obstacles() const;     // one for each cell; empty if there is no board
    const std::vector<HiddenItemData>& GetHiddenItems() const { return layout_.HiddenItems; }
    int BoardSize() const { return layout_.BoardSize; }

private:
    // True if the saved board has this layout, and there is still something to find.
    bool CanContinueWith(const FindHiddenItemsGameboardLayout& layout) const;
    bool IsFoundOn(const FindHiddenItemsGameboardLayout& layout, const HiddenItemData& item) const;
    bool AreAllFoundOn(const FindHiddenItemsGameboardLayout& layout) const;
    bool IsCovered(int cell) const;

    FindHiddenItemsPersistedState& state_;
    FindHiddenItemsGameboardLayout layout_;  // a copy, because the archive may be replaced
};

class FindHiddenItemsGameboard : public IFindHiddenItemsGameboard {
public:
    FindHiddenItemsGameboard(const IHiddenItemsEvents& events,
                             FindHiddenItemsGameboardStateController& state)
        : events_(events), state_(state) {}

    int Size() const override { return state_.BoardSize(); }
    bool IsObstacleAt(int x, int y) const override { return state_.IsObstacleAt(x, y); }
    void RemoveObstacle(int boardX, int boardY) override;
    const std::vector<HiddenItemData>& EnumerateHiddenItemData() const override {
        return state_.GetHiddenItems();
    }
    bool IsFound(const HiddenItemData& item) const override { return state_.IsFound(item); }
    bool AreAllItemsFound() const override { return state_.AreAllItemsFound(); }

private:
    const IHiddenItemsEvents& events_;
    FindHiddenItemsGameboardStateController& state_;
};

// A seed for each player and run, which is the same on all devices.
class HiddenItemsFeatureInstanceHasher {
public:
    HiddenItemsFeatureInstanceHasher(const IFindHiddenItemsActivator& activator,
                                     const IAccount& userAccount)
        : activator_(activator), userAccount_(userAccount) {}
    int GetHash() const;

private:
    const IFindHiddenItemsActivator& activator_;
    const IAccount& userAccount_;
};

// Chooses the layout of a tier's board, and opens it.
class FindHiddenItemsGameboardFactory {
public:
    FindHiddenItemsGameboardFactory(FindHiddenItemsGameboardStateController& gameboardState,
                                    const HiddenItemsFeatureInstanceHasher& hasher,
                                    const FindHiddenItemsPersistedState& state)
        : gameboardState_(gameboardState), hasher_(hasher), state_(state) {}

    void Create(const FindHiddenItemsGameboardAsset& board) const;
    // The number of heaps left on this board, even if it hasn't been opened yet.
    int CountObstaclesOn(const FindHiddenItemsGameboardAsset& board) const {
        return gameboardState_.CountObstaclesOn(ChooseLayout(board));
    }

private:
    const FindHiddenItemsGameboardLayout& ChooseLayout(
        const FindHiddenItemsGameboardAsset& board) const;

    FindHiddenItemsGameboardStateController& gameboardState_;
    const HiddenItemsFeatureInstanceHasher& hasher_;
    const FindHiddenItemsPersistedState& state_;
};
