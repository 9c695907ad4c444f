// The next new piece, and how many levels are left until the player meets it.
#pragma once
#include <optional>
#include <string>

struct IPieceProgressionController {
    virtual ~IPieceProgressionController() = default;
    virtual bool ShouldRun() const = 0;  // the next piece is near; false in the first levels
    virtual int GetCurrentLevel() const = 0;

    // The steps that the player has made towards the next piece, and how many there are. The
    // "previous" steps are those from one level earlier.
    virtual int GetNextPieceCurrentStep() const = 0;
    virtual int GetNextPieceTargetStep() const = 0;
    virtual int GetPreviousPieceCurrentStep() const = 0;
    virtual int GetPreviousPieceTargetStep() const = 0;

    virtual std::optional<std::string> GetNextPieceId() const = 0;
    virtual std::optional<std::string> GetPreviousPieceId() const = 0;  // the last one reached
    // Returns the first new piece after this level.
    virtual std::optional<std::string> GetPieceId(int level) const = 0;
    virtual bool HasNextPiece(int level) const = 0;

    virtual bool WasNewPieceUnlocked() const = 0;  // by the last win, and not shown yet
    virtual void ConsumeUnlockedPiece() = 0;
};
