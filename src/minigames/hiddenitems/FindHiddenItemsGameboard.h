// The board that is being swept. What is covered is stored with the run; what is found follows from
// that. A merge may replace or end the run at any moment, so it is asked for each time.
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

    std::shared_ptr<const Run> Get() const {  // as new while none is active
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

// One for all boards: it speaks of the one that was opened last.
class FindHiddenItemsGameboardStateController {
public:
    explicit FindHiddenItemsGameboardStateController(FindHiddenItemsPersistedState& state)
        : state_(state) {}

    // Goes on with what is stored, if that fits.
    void Initialize(const FindHiddenItemsGameboardLayout& layout);
    bool CanGoOn() const { return CanGoOnWith(layout_); }
    // Of a layout that nobody may have opened yet.
    int CountObstaclesOn(const FindHiddenItemsGameboardLayout& layout) const;

    bool AreAllItemsFound() const { return AreAllFoundOn(layout_); }
    bool IsFound(const HiddenItemData& item) const { return IsFoundOn(layout_, item); }
    bool IsObstacleAt(int boardX, int boardY) const;
    // Answers with the positional id of what is found by it, or with nothing.
    std::string RemoveObstacle(int boardX, int boardY);
    int GetRemainingObstacleCount() const;  // -1: no board was opened in this session
    std::deque<bool> Obstacles() const;     // of all cells; none without a board
    const std::vector<HiddenItemData>& GetHiddenItems() const { return layout_.HiddenItems; }
    int BoardSize() const { return layout_.BoardSize; }

private:
    // What is stored is this layout, with something left to find.
    bool CanGoOnWith(const FindHiddenItemsGameboardLayout& layout) const;
    bool IsFoundOn(const FindHiddenItemsGameboardLayout& layout, const HiddenItemData& item) const;
    bool AreAllFoundOn(const FindHiddenItemsGameboardLayout& layout) const;
    bool IsCovered(int cell) const;

    FindHiddenItemsPersistedState& state_;
    FindHiddenItemsGameboardLayout layout_;  // a copy: its archive may be replaced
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

// The same for each player in each run, on all devices.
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

// Lays out the board of a tier.
class FindHiddenItemsGameboardFactory {
public:
    FindHiddenItemsGameboardFactory(FindHiddenItemsGameboardStateController& gameboardState,
                                    const HiddenItemsFeatureInstanceHasher& hasher,
                                    const FindHiddenItemsPersistedState& state)
        : gameboardState_(gameboardState), hasher_(hasher), state_(state) {}

    void Create(const FindHiddenItemsGameboardAsset& board) const;
    // How many heaps the player will find there.
    int CountObstaclesOn(const FindHiddenItemsGameboardAsset& board) const {
        return gameboardState_.CountObstaclesOn(Choose(board));
    }

private:
    const FindHiddenItemsGameboardLayout& Choose(const FindHiddenItemsGameboardAsset& board) const;

    FindHiddenItemsGameboardStateController& gameboardState_;
    const HiddenItemsFeatureInstanceHasher& hasher_;
    const FindHiddenItemsPersistedState& state_;
};
