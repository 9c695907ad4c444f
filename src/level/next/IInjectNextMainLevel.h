// For components that want to know which level comes next: see ComponentInjector.
#pragma once

struct IEndOfContentLevels;
struct IMainProgressionModel;

struct IInjectNextMainLevel {
    virtual ~IInjectNextMainLevel() = default;
    virtual void Inject(IEndOfContentLevels& endOfContentLevels,
                        IMainProgressionModel& mainProgression) = 0;
};
