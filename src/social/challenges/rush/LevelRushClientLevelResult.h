// Passes the results of the main levels to the mail run. Levels that are given up count as lost.
#pragma once
#include "ILevelRush.h"

struct ILevelSessionData;
struct ILevelSessionEvents;

class LevelRushClientLevelResult : public ILevelRushClientLevelResult {
public:
    explicit LevelRushClientLevelResult(ILevelSessionEvents& sessions);

private:
    void RaiseResult(const ILevelSessionData& session) const;

    const Connection finalResult_;
};
