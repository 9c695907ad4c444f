// Keeps the list of pieces that the player has met. Each win adds the pieces of its level.
#pragma once
#include "IPiecesInfo.h"
#include "foundation/events/event.h"
#include "persistence/settings/IUserSettingsGetter.h"

class Commands;
class MemberList;
struct IApplicationLifeCycleEvents;
struct ILevelSessionEvents;
struct IUserSettings;

// The "persistentPiecesData" section of the player's document.
struct PersistentPiecesData {
    std::vector<std::string> PlayerExposedPieces;  // each only once; new ones are added at the end

    bool TryAddingPieceIdExposure(const std::string& pieceId);  // false if it's already there
    void Members(MemberList& m);
    void MergeFromOther(const PersistentPiecesData& newest, const PersistentPiecesData* last);
};

class PiecesInfo : public IPiecesInfo {
public:
    PiecesInfo(IPiecesInfoExtractor& idsExtractor, ILevelSessionEvents& levelSessionEvents,
               IUserSettings& userSettings,
               IUserSettingsGetter<PersistentPiecesData>& persistentDataGetter);

    std::shared_ptr<PersistentPiecesData> Data() const { return persistentDataGetter_.Get(); }
    int NumberOfExposedPieces() const override { return int(Data()->PlayerExposedPieces.size()); }
    bool WasExposedToPiece(const std::string& pieceId) const override;
    void PersistPieceExposure(const std::string& pieceId) override {
        PersistPiecesExposure({pieceId});
    }
    void PersistPiecesExposure(const std::vector<std::string>& pieceIds) override;

private:
    IUserSettings& userSettings_;
    IUserSettingsGetter<PersistentPiecesData>& persistentDataGetter_;
    Connection finalResult_;
};

class PiecesInfoSystem {
public:
    PiecesInfoSystem(IPiecesInfoInitializer& initializer, IPiecesInfoExtractor& idsExtractor,
                     ILevelSessionEvents& levelSessionEvents, IUserSettings& userSettings,
                     IUserSettingsGetter<PersistentPiecesData>& persistentDataGetter,
                     IApplicationLifeCycleEvents& applicationLifeCycleEvents, Commands& commands);

    PiecesInfo piecesInfo;

private:
    Connection bootCompleted_;
};
