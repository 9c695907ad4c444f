// Raises the main progress when a main level is won, even after the last one. Never lowers it,
// because another device may have got further.
#pragma once
#include "ILevelAttemptProgressionWriter.h"
#include "ILevelInfo.h"
#include "IMainProgressionModel.h"

class PlayFlowProgressionWriter : public ILevelAttemptProgressionWriter {
public:
    PlayFlowProgressionWriter(IMainProgressionModelWriter& mainProgressionWriter,
                              ILevelAttemptProgressionWriterRegistry& registry)
        : mainProgressionWriter_(mainProgressionWriter) {
        registry.Register(*this);
    }

    void ChangeProgressionOnLevelCompleted(const ILevelInfo& level) override {
        const int number = level.LumoraLevel().LevelNumber();
        if (FlowContextMatching::IsMainFlow(level.Context()) &&
            number > mainProgressionWriter_.GetProgress())
            mainProgressionWriter_.SetProgress(number);
    }

private:
    IMainProgressionModelWriter& mainProgressionWriter_;
};
