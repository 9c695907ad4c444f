// How near the next new piece is, in levels.
#pragma once
#include <optional>
#include <string>

struct IPieceProgressionController {
    virtual ~IPieceProgressionController() = default;
    virtual bool ShouldRun() const = 0;  // it is near enough to be shown
    virtual int GetCurrentLevel() const = 0;

    // So many of so many steps towards the next one; and the same one level before.
    virtual int GetNextPieceCurrentStep() const = 0;
    virtual int GetNextPieceTargetStep() const = 0;
    virtual int GetPreviousPieceCurrentStep() const = 0;
    virtual int GetPreviousPieceTargetStep() const = 0;

    virtual std::optional<std::string> GetNextPieceId() const = 0;
    virtual std::optional<std::string> GetPreviousPieceId() const = 0;
    virtual std::optional<std::string> GetPieceId(
        int level) const = 0;                    // the first after this level
    virtual bool HasPiece(int level) const = 0;  // true when none comes after this level

    virtual bool WasNewPieceUnlocked() const = 0;  // by the latest win, and not announced yet
    virtual void ConsumeUnlockedPiece() = 0;
};
