// A won main level moves the main progress on by one, also behind the last one.
#pragma once
#include "ILevelAttemptProgressionWriter.h"
#include "IMainProgressionModel.h"
#include "level/session/LevelPlayingContext.h"

class PlayFlowProgressionWriter : public ILevelAttemptProgressionWriter {
public:
    PlayFlowProgressionWriter(IMainProgressionModelWriter& mainProgressionWriter,
                              ILevelAttemptProgressionWriterRegistry& registry)
        : mainProgressionWriter_(mainProgressionWriter) {
        registry.Register(*this);
    }

    void ChangeProgressionOnLevelCompleted(const LevelPlayingContext& context) override {
        if (FlowContextMatching::IsMainFlow(context))
            mainProgressionWriter_.SetProgress(mainProgressionWriter_.GetProgress() + 1);
    }

private:
    IMainProgressionModelWriter& mainProgressionWriter_;
};
