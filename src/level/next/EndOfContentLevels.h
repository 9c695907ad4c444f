/*
 * Declares the chooser of the next main level, which keeps no state of its own. Progress comes
 * from the main progression model, the saved choice goes through the reader and the writer, and
 * two helpers supply levels once the progress is past the last one. The collaborators are held by
 * reference, so they must outlive this object.
 */
#pragma once
#include "IEndOfContentLevels.h"

class LevelAssetDatabaseLoopingIndexGetter;
class LevelWithoutTutorialMap;
struct ILevelAssetDatabase;
struct ILumoraMainLevelDatabaseGetter;
struct IMainProgressionModel;

class EndOfContentLevels : public IEndOfContentLevels {
public:
    EndOfContentLevels(IMainProgressionModel& mainProgression,
                       IEndOfContentLevelsPersistenceReader& reader,
                       IEndOfContentLevelsPersistenceWriter& writer,
                       ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter,
                       const LevelWithoutTutorialMap& levelWithoutTutorialMap,
                       const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter)
        : mainProgression_(mainProgression),
          reader_(reader),
          writer_(writer),
          levelAssetDatabaseGetter_(levelAssetDatabaseGetter),
          levelWithoutTutorialMap_(levelWithoutTutorialMap),
          loopingIndexGetter_(loopingIndexGetter) {}

    /* Not a pure query: it may save a new choice. */
    std::optional<EndOfContentLevelDTO> GetNext() override;
    void SetNextLevelToPlayIndex(int index) override;

private:
    /* Expects a database with at least one level; GetNext checks that first. */
    int ChooseLevel(const ILevelAssetDatabase& database, int playerLevelIndex) const;

    IMainProgressionModel& mainProgression_;
    IEndOfContentLevelsPersistenceReader& reader_;
    IEndOfContentLevelsPersistenceWriter& writer_;
    ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter_;
    const LevelWithoutTutorialMap& levelWithoutTutorialMap_;
    const LevelAssetDatabaseLoopingIndexGetter& loopingIndexGetter_;
};
