#include "PiecesInfo.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/console/commands.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

// ---------------------------------------------------------------- the saved list
bool PersistentPiecesData::TryAddingPieceIdExposure(const std::string& pieceId) {
    if (std::ranges::count(PlayerExposedPieces, pieceId)) return false;
    PlayerExposedPieces.push_back(pieceId);
    return true;
}

void PersistentPiecesData::Members(MemberList& m) { m("pep", PlayerExposedPieces); }

// Takes the longer of the two lists from the cloud, and adds what only this device has.
void PersistentPiecesData::MergeFromOther(const PersistentPiecesData& newest,
                                          const PersistentPiecesData* last) {
    const bool lastIsLonger =
        last && last->PlayerExposedPieces.size() > newest.PlayerExposedPieces.size();
    const std::vector<std::string> own =
        std::exchange(PlayerExposedPieces, (lastIsLonger ? *last : newest).PlayerExposedPieces);
    for (const std::string& pieceId : own) TryAddingPieceIdExposure(pieceId);
}

// ---------------------------------------------------------------- new pieces
PiecesInfo::PiecesInfo(IPiecesInfoExtractor& idsExtractor, ILevelSessionEvents& levelSessionEvents,
                       IUserSettings& userSettings,
                       IUserSettingsGetter<PersistentPiecesData>& persistentDataGetter)
    : userSettings_(userSettings),
      persistentDataGetter_(persistentDataGetter),
      finalResult_(levelSessionEvents.FinalResult.Connect(
          [this, &idsExtractor](const ILevelSessionData& data) {
              if (data.CompletedLevel())
                  PersistPiecesExposure(idsExtractor.ExtractPieceIdsFromPlayedLevelData(data));
          })) {}

bool PiecesInfo::WasExposedToPiece(const std::string& pieceId) const {
    return std::ranges::count(Data()->PlayerExposedPieces, pieceId);
}

void PiecesInfo::PersistPiecesExposure(const std::vector<std::string>& pieceIds) {
    const auto data = Data();
    bool isAnyNew = false;
    for (const std::string& pieceId : pieceIds) isAnyNew |= data->TryAddingPieceIdExposure(pieceId);
    if (isAnyNew) userSettings_.SaveLocalSettings();
}

PiecesInfoSystem::PiecesInfoSystem(IPiecesInfoInitializer& initializer,
                                   IPiecesInfoExtractor& idsExtractor,
                                   ILevelSessionEvents& levelSessionEvents,
                                   IUserSettings& userSettings,
                                   IUserSettingsGetter<PersistentPiecesData>& persistentDataGetter,
                                   IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                                   Commands& commands)
    : piecesInfo(idsExtractor, levelSessionEvents, userSettings, persistentDataGetter),
      bootCompleted_(applicationLifeCycleEvents.BootCompleted.Connect(
          [this, &initializer] { initializer.Initialize(piecesInfo); })) {
    commands.Add("Pieces.Met", "Prints the pieces that the player has met so far", [this] {
        for (const std::string& pieceId : piecesInfo.Data()->PlayerExposedPieces)
            PrintLine(pieceId);
    });
}
