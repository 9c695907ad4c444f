/*
 * Reads every registered parameter at the time of the call, giving lines such as "UserLives=5".
 */
#include "RecordingAnalytics.h"

std::string RecordingAnalytics::GlobalState() const {
    std::string lines;
    for (const IStatefulParameter* const parameter : Parameters().All())
        lines += parameter->GetName() + "=" + ToText(parameter->GetValue()) + "\n";
    return lines;
}
