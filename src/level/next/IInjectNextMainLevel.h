// For components that need to know which level is next. See ComponentInjector.
#pragma once

struct IEndOfContentLevels;
struct IMainProgressionModel;

struct IInjectNextMainLevel {
    virtual ~IInjectNextMainLevel() = default;
    virtual void Inject(IEndOfContentLevels& endOfContentLevels,
                        IMainProgressionModel& mainProgression) = 0;
};
