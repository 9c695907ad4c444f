// How far the player has come in the main levels; the first one is 0.
#pragma once

struct IMainProgressionModelWriter {
    virtual ~IMainProgressionModelWriter() = default;
    virtual int GetProgress() const = 0;
    virtual void SetProgress(int level) = 0;
};
