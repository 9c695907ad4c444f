// Finds out which pieces the player meets in the game's levels.
#pragma once
#include "IPiecesInfo.h"

struct ILevelAssetDatabaseGetter;
struct IMainProgressionModel;

class PowerPiecesInfo {
public:
    // Returns the power pieces that players unlock one after another in the first levels. If the
    // progress is above 4 in two calls in a row, the second call returns nothing, because the first
    // has already returned all.
    std::vector<std::string> UnlockedPregameBoosterIds(int mainProgression);

private:
    bool iteratedBoosterPieces_ = false;
};

class PiecesInfoExtractor : public IPiecesInfoExtractor {
public:
    explicit PiecesInfoExtractor(PowerPiecesInfo& powerPiecesInfo)
        : powerPiecesInfo_(powerPiecesInfo) {}
    std::vector<std::string> ExtractPieceIdsFromPlayedLevelData(
        const ILevelSessionData& data) override;

private:
    PowerPiecesInfo& powerPiecesInfo_;
};

class PiecesInfoInitializer : public IPiecesInfoInitializer {
public:
    PiecesInfoInitializer(IMainProgressionModel& mainProgression,
                          ILevelAssetDatabaseGetter& databaseGetter,
                          PowerPiecesInfo& powerPiecesInfo)
        : mainProgression_(mainProgression),
          databaseGetter_(databaseGetter),
          powerPiecesInfo_(powerPiecesInfo) {}
    void Initialize(IPiecesInfo& info) override;

private:
    IMainProgressionModel& mainProgression_;
    ILevelAssetDatabaseGetter& databaseGetter_;
    PowerPiecesInfo& powerPiecesInfo_;
};

struct PiecesInfoClientSystem {
    PiecesInfoClientSystem(IMainProgressionModel& mainProgression,
                           ILevelAssetDatabaseGetter& databaseGetter)
        : initializer(mainProgression, databaseGetter, powerPiecesInfo),
          extractor(powerPiecesInfo) {}

    PowerPiecesInfo powerPiecesInfo;
    PiecesInfoInitializer initializer;
    PiecesInfoExtractor extractor;
};
