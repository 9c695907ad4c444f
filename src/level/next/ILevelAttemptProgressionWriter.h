// Moves a progression on when a level is won.
#pragma once

class LevelPlayingContext;

struct ILevelAttemptProgressionWriter {
    virtual ~ILevelAttemptProgressionWriter() = default;
    virtual void ChangeProgressionOnLevelCompleted(const LevelPlayingContext& context) = 0;
};

struct ILevelAttemptProgressionWriterRegistry {
    virtual ~ILevelAttemptProgressionWriterRegistry() = default;
    virtual void Register(ILevelAttemptProgressionWriter& progressionWriter) = 0;
};
