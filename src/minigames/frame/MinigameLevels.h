// A base for minigames whose levels are files with one record each. The build lists them in the
// order of their names.
#pragma once
#include "ArchivedMinigame.h"
#include "engine/node/content_check.h"
#include "foundation/log/log.h"

template <class Level> struct MinigameLevelName {
    std::string path;
    const Level* level = nullptr;
};
template <class Level> std::string ToText(const MinigameLevelName<Level>& name) {
    return name.path;
}
template <class Level>
bool FromText(std::string_view path, MinigameLevelName<Level>& name, MemberList& list) {
    name.path = path;
    name.level = Templates::Current().FindData<Level>(name.path, list);
    return true;  // errors have been reported already
}

template <class Level> struct MinigameLevelDatabase {
    std::vector<MinigameLevelName<Level>> levels;

    void Members(MemberList& m) { m("levels", levels); }
    int NumLevels() const { return int(levels.size()); }
    const Level* FindLevel(int index) const {
        return index >= 0 && index < NumLevels() ? levels[std::size_t(index)].level : nullptr;
    }
};

template <class Level> class MinigameWithLevels : public ArchivedMinigame {
public:
    using ArchivedMinigame::ArchivedMinigame;
    int NumLevels() const override { return database_ ? database_->NumLevels() : 0; }

    // Plays a level that isn't in the archive. Winning it has no effect on the player's progress.
    virtual std::shared_ptr<IFlow> CreateFlow(Level level) {
        const auto kept = std::make_shared<Level>(std::move(level));
        const auto create = [this, kept](Attempt attempt) {
            return CreateAttemptAt(kept.get(), attempt);
        };
        return std::make_shared<MinigameLevelFlow>(services_, SourceOf(create), PlayLevelData(),
                                                   EnumeratorResult<bool>());
    }

protected:
    virtual Routine CreateAttemptAt(const Level* level, Attempt attempt) = 0;

private:
    Routine LoadLevels() override {
        EnumeratorResult<const MinigameLevelDatabase<Level>*> loaded;
        co_yield archive_.LoadMinigameAsset<MinigameLevelDatabase<Level>>(name_ + "LevelDatabase",
                                                                          loaded);
        database_ = loaded.value;
    }
    bool AreLevelsLoaded() const override { return database_; }
    void UnloadLevels() override { database_ = nullptr; }
    Routine CreateAttempt(int levelIndex, Attempt attempt) override {
        const Level* const level = database_ ? database_->FindLevel(levelIndex) : nullptr;
        if (level) return CreateAttemptAt(level, attempt);
        Log::Error(LogCategory{"Minigames"}, "{0} has no level {1}", Id(), levelIndex + 1);
        return {};
    }

    const MinigameLevelDatabase<Level>* database_ = nullptr;
};

// Registers the record types of the files in a minigame's archive. Call this in its
// Register…Classes() function.
template <class Level> void RegisterMinigameFiles(const std::string& archive) {
    RegisterData<MinigameFlowAssets>(archive + "FlowAssets");
    RegisterData<MinigameLevelDatabase<Level>>(archive + "LevelDatabase");
    RegisterData<Level>(archive + "/levels/");
}
