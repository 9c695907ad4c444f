// The ids of the pieces that the player has met so far.
#pragma once
#include <string>
#include <vector>

struct ILevelSessionData;

struct IPiecesInfo {
    virtual ~IPiecesInfo() = default;
    virtual int NumberOfExposedPieces() const = 0;
    virtual bool WasExposedToPiece(const std::string& pieceId) const = 0;
    virtual void PersistPieceExposure(const std::string& pieceId) = 0;
    virtual void PersistPiecesExposure(const std::vector<std::string>& pieceIds) = 0;
};

// Returns the pieces of a level that the player has won. May add power pieces that are unlocked.
struct IPiecesInfoExtractor {
    virtual ~IPiecesInfoExtractor() = default;
    virtual std::vector<std::string> ExtractPieceIdsFromPlayedLevelData(
        const ILevelSessionData& data) = 0;
};

// Adds the pieces that players had met before the game started to record them.
struct IPiecesInfoInitializer {
    virtual ~IPiecesInfoInitializer() = default;
    virtual void Initialize(IPiecesInfo& info) = 0;
};
