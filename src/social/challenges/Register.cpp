#include "NoChallenges.h"
#include "boot/di/Container.h"

void RegisterChallenges(Container& c) {
    c.AddClass<NoChallenges>("NoChallenges").As<ILevelFeatureOutcome>();
}
