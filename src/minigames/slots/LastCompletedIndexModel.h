// Remembers the last slot in which the player has completed or skipped minigames, and how many. A
// slot is a point between two main levels where minigames are played; its index is the number of
// main levels before it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct IUserSettings;
template <class T> struct IUserSettingsGetter;

struct MinigameMainProgressionPersistableState {
    int LastCompletedIndex = 0, LastCompletedCounter = 0;
    std::vector<std::string> PaidInScenes;

    void Members(MemberList& m);
    void MergeFromOther(const MinigameMainProgressionPersistableState& newest,
                        const MinigameMainProgressionPersistableState* last);
};

struct ILastCompletedIndexModel {
    virtual ~ILastCompletedIndexModel() = default;
    // The counter of a slot that the player has skipped. It's saved, and must be higher than the
    // number of minigames in any slot, otherwise the skipped minigame comes back.
    static constexpr int skipped = 100;

    virtual int LastCompletedIndex() const = 0;
    virtual void SetLastCompletedIndex(int index) = 0;
    virtual int LastCompletedCounter() const = 0;
    virtual void SetLastCompletedCounter(int counter) = 0;

    // The reward for the minigame in a scene is only paid once, even if the scene was interrupted
    // and starts again from the beginning.
    virtual bool HasPaidInScene(const std::string& id) const = 0;
    virtual void SetPaidInScene(const std::string& id) = 0;

    Event<> LastCompletedIndexChanged, LastCompletedCounterChanged;
};

class LastCompletedIndexModel final : public ILastCompletedIndexModel {
public:
    using State = MinigameMainProgressionPersistableState;
    LastCompletedIndexModel(IUserSettings& userSettings, const IUserSettingsGetter<State>& state);

    int LastCompletedIndex() const override;
    void SetLastCompletedIndex(int index) override;
    int LastCompletedCounter() const override;
    void SetLastCompletedCounter(int counter) override;
    bool HasPaidInScene(const std::string& id) const override;
    void SetPaidInScene(const std::string& id) override;

private:
    IUserSettings& userSettings_;
    const IUserSettingsGetter<State>& state_;
    const Connection synced_;
};
