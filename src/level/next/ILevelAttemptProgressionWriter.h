// Updates the player's progress when a level is won.
#pragma once

struct ILevelInfo;

struct ILevelAttemptProgressionWriter {
    virtual ~ILevelAttemptProgressionWriter() = default;
    virtual void ChangeProgressionOnLevelCompleted(const ILevelInfo& level) = 0;
};

struct ILevelAttemptProgressionWriterRegistry {
    virtual ~ILevelAttemptProgressionWriterRegistry() = default;
    virtual void Register(ILevelAttemptProgressionWriter& progressionWriter) = 0;
};
