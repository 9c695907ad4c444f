// Automatic replies of the support desk, for when nobody is there to answer.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct DeskReplies {
    static constexpr auto path = "Service/Desk";

    std::string Name;
    std::string HadMoreProgress;      // for players who have been further than they are now
    std::string WentBackToOlderSave;  // for players who have gone back to an older save
    // For players who miss coins or stars, depending on whether an older save has more.
    std::string SaveHasMore, SaveHasNoMore;
    std::vector<std::string> OtherReplies;  // for everybody else, one after another
    std::string Notice;                     // notification of an answer
    // Texts that go with a gift, a reward or a save from a person at the desk.
    std::string Gift, Reward, Save;
    // Words by which messages about missing coins or stars are recognised, in all languages.
    std::vector<std::string> CoinWords, StarWords, MissingWords;

    void Members(MemberList& m) {
        m("name", Name, Mark::SourceText);
        m("further", HadMoreProgress, Mark::SourceText);
        m("wentBack", WentBackToOlderSave, Mark::SourceText);
        m("more", SaveHasMore, Mark::SourceText);
        m("noMore", SaveHasNoMore, Mark::SourceText);
        m("other", OtherReplies, Mark::SourceText);
        m("notice", Notice, Mark::SourceText);
        m("gift", Gift, Mark::SourceText);
        m("reward", Reward, Mark::SourceText);
        m("save", Save, Mark::SourceText);
        m("coins", CoinWords);
        m("stars", StarWords);
        m("missing", MissingWords);
    }
};
