// What is answered at the service's desk when nobody sits there.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct DeskLines {
    static constexpr auto path = "Service/Desk";

    std::string Name;
    std::string WithBackup;     // to those who have lost their progress …
    std::string WithoutBackup;  // … before there was anything to give back
    std::string WentBack;       // to those who may want to have undone what they have taken
    std::string Other;
    std::string Notice;  // to players who are elsewhere
    // What a person at the desk sends along with …
    std::string Gift, Reward, Save;
    // Whoever uses a word of each list, in any language, has lost it.
    std::vector<std::vector<std::string>> LostProgress;

    void Members(MemberList& m) {
        m("name", Name, Mark::SourceText);
        m("withBackup", WithBackup, Mark::SourceText);
        m("withoutBackup", WithoutBackup, Mark::SourceText);
        m("wentBack", WentBack, Mark::SourceText);
        m("other", Other, Mark::SourceText);
        m("notice", Notice, Mark::SourceText);
        m("gift", Gift, Mark::SourceText);
        m("reward", Reward, Mark::SourceText);
        m("save", Save, Mark::SourceText);
        m("lostProgress", LostProgress);
    }
};
