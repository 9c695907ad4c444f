// Which levels count on the mail run, and how they have ended. One that is given up counts as lost.
#pragma once
#include "ILevelRush.h"

struct ILevelSessionData;
struct ILevelSessionEvents;

class LevelRushClientLevelResult : public ILevelRushClientLevelResult {
public:
    explicit LevelRushClientLevelResult(ILevelSessionEvents& sessions);

private:
    void Tell(const ILevelSessionData& session) const;

    const Connection finalResult_;
};
