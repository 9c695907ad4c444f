// How many minigames the player has behind him at the slot where he was last. A slot is known by
// the number of completed main levels.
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
    static constexpr int skipped = 100;  // as a counter: no more of them in this slot

    virtual int LastCompletedIndex() const = 0;
    virtual void SetLastCompletedIndex(int index) = 0;
    virtual int LastCompletedCounter() const = 0;
    virtual void SetLastCompletedCounter(int counter) = 0;

    // A scene that was broken off begins anew, with its minigame: that pays once.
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
