// Tests teams: who can join them, how members chat and help each other, and simulated teams.
#include "service/Teams.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/TeamRecords.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "service/CalendarFile.h"
#include "service/Remarks.h"
#include "service/TeamTalk.h"
#include "subject_alone.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

void AddDevices(Subject&);
void AddInbox(Subject&);
void AddProfiles(Subject&);
void AddTeamChat(Subject&);
void AddTeams(Subject&);

namespace {
constexpr auto alreadyInTeam = "Profile is already part of a team";

// Collects what made-up players say in a team, and finds repetitions and changes.
struct TeamTalkChecker {
    void Hear(const std::vector<TeamTalk::Line>& told) {
        constexpr std::int64_t week = 7 * 24 * 3600;
        for (const TeamTalk::Line& line : told) {
            if (line.trigger || !Teams::FindPerson(line.member)) continue;
            const auto [known, isNew] = texts.emplace(line.id, line.text);
            if (!isNew && known->second != line.text) problems += line.id + " has changed\n";
            if (!isNew) continue;
            ++lines;
            const auto [last, isFirst] = latest.emplace(line.text, line.createdAt);
            if (!isFirst && std::abs(line.createdAt - last->second) < week)
                problems += "twice: " + line.text + "\n";
            last->second = line.createdAt;
        }
    }
    std::map<std::string, std::string> texts;  // by the line's id
    std::map<std::string, std::int64_t> latest;
    std::string problems;
    int lines = 0;
};

struct TeamsTest : testing::Test {
    TeamsTest() {
        fileRoots.content = SOURCE_FOLDER "/content";
        for (const char* const player : {"ada", "ben", "cleo", "dora"}) AddPlayer(player, 60);
        owls = FoundTeam("ada", "Owls", "closed");
    }
    void AddPlayer(const std::string& player, int level) {
        service.Data().Execute(
            "INSERT INTO profiles (id, name, country, data) VALUES (?, ?, 'GB', ?)", player, player,
            R"({"userProgression":{"progress":)" + std::to_string(level - 1) + "}}");
    }
    std::string FoundTeam(const char* player, const char* name, const char* type, int level = 0) {
        const auto made = service.Ask(player, Endpoints::CreateTeam,
                                      {{{.Name = name,
                                         .Description = {},
                                         .Type = type,
                                         .Banner = "owl",
                                         .RequiredLevel = level}}});
        return made.result.Team ? made.result.Team->Id : made.why;
    }
    // The name of the player's team and its number of members: "Owls 2". Empty without a team.
    std::string TeamOf(const char* player) {
        const auto team = service.Ask(player, Endpoints::GetTeam, {}).result.Team;
        return team ? team->Name + " " + std::to_string(team->MembersCount) : "";
    }
    std::string Join(const char* player, const std::string& team) {
        return service.Ask(player, Endpoints::JoinTeam, {team}).why;
    }
    std::string AskToJoin(const char* player, const std::string& team) {
        return service.Ask(player, Endpoints::JoinTeamRequest, {team}).why;
    }
    std::vector<JoinRequestDTO> OpenJoinRequests(const char* owner) {
        return service.Ask(owner, Endpoints::GetJoinTeamRequests, {}).result.JoinRequests;
    }
    std::vector<TeamInviteDTO> Invites(const char* player) {
        return service.Ask(player, Endpoints::GetInvitesToTeam, {}).result.Invites;
    }
    GetTeamChatResult Chat(const char* player) {
        return service.Ask(player, Endpoints::GetTeamChat, {}).result;
    }

    SubjectAlone service{AddTeams, AddTeamChat, AddProfiles, AddInbox, AddDevices};
    std::string owls;
};
}  // namespace

TEST_F(TeamsTest, OwnersDecideWhoJoinsAClosedTeam) {
    EXPECT_EQ(Join("ben", owls), "Team is closed");
    for (const char* const player : {"ben", "cleo", "dora"}) EXPECT_EQ(AskToJoin(player, owls), "");
    EXPECT_NE(AskToJoin("ben", owls), "") << "the request is already open";
    EXPECT_TRUE(OpenJoinRequests("ben").empty()) << "only the owner can see requests";
    const std::vector<JoinRequestDTO> asking = OpenJoinRequests("ada");
    ASSERT_EQ(asking.size(), 3u);
    EXPECT_EQ(asking[1].Profile->UserName, "cleo");
    EXPECT_EQ(service.Ask("ada", Endpoints::GetInboxNewItemsCount, {}).result.JoinRequests, 3);

    const auto accept = [&](const char* owner, std::size_t which) {
        return service.Ask(owner, Endpoints::AcceptTeamJoinRequest, {asking[which].Id}).returnCode;
    };
    EXPECT_LT(accept("ben", 0), 0) << "players can't accept themselves";
    for (int i = 0; i < 2; ++i) EXPECT_EQ(accept("ada", 0), 0) << "the answer may have been lost";
    EXPECT_EQ(TeamOf("ben"), "Owls 2");
    service.Ask("ada", Endpoints::RejectTeamJoinRequest, {asking[1].Id});
    EXPECT_EQ(accept("ada", 1), 0);
    EXPECT_EQ(TeamOf("cleo"), "") << "the request was already rejected";
    FoundTeam("dora", "Gulls", "open");
    EXPECT_TRUE(OpenJoinRequests("ada").empty()) << "requests of players with a team are deleted";
    EXPECT_LT(accept("ada", 2), 0);
    EXPECT_EQ(TeamOf("dora"), "Gulls 1");
}

TEST_F(TeamsTest, RequestsToJoinOnlyCountAsNewWhileTheTeamIsClosed) {
    const auto newRequests = [&] {
        return service.Ask("ada", Endpoints::GetInboxNewItemsCount, {}).result.JoinRequests;
    };
    EXPECT_EQ(AskToJoin("ben", owls), "");
    EXPECT_EQ(newRequests(), 1);
    service.Ask("ada", Endpoints::UpdateTeam,
                {{{.Name = "Owls", .Description = {}, .Type = "open", .Banner = "owl"}}});
    EXPECT_EQ(newRequests(), 0) << "the game's inbox doesn't list them any more";
}

TEST_F(TeamsTest, InvitationsMoveAPlayerToAnotherTeam) {
    const std::string gulls = FoundTeam("ben", "Gulls", "open");
    const auto invite = [&](const char* member, const char* player) {
        return service.Ask(member, Endpoints::CreateInviteToTeam, {player}).returnCode;
    };
    EXPECT_LT(invite("cleo", "dora"), 0) << "the inviter has no team";
    EXPECT_LT(invite("ada", "nobody"), 0);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(invite("ada", "ben"), 0);
    service.now += 30;
    EXPECT_EQ(invite("ada", "cleo"), 0);
    EXPECT_EQ(invite("ben", "cleo"), 0);

    const std::vector<TeamInviteDTO> bens = Invites("ben"), cleos = Invites("cleo");
    ASSERT_EQ(bens.size(), 1u) << "the same invitation only counts once";
    ASSERT_EQ(cleos.size(), 2u);
    EXPECT_EQ(bens[0].Inviter->UserName, "ada");
    EXPECT_EQ(
        service.Ask("cleo", Endpoints::GetInboxNewItemsCount, {bens[0].CreatedAt}).result.Invites,
        2);
    EXPECT_EQ(
        service.Ask("cleo", Endpoints::GetInboxNewItemsCount, {cleos[0].CreatedAt}).result.Invites,
        0);
    EXPECT_EQ(service.Ask("cleo", Endpoints::GetInboxNewItemsCount, {"2027-01-01T00:00:00Z"})
                  .result.Invites,
              2)
        << "the clock was ahead when the last one came";

    const auto accept = [&](const char* player, const TeamInviteDTO& one) {
        return service.Ask(player, Endpoints::AcceptInviteToTeam, {one.Id}).returnCode;
    };
    EXPECT_LT(accept("dora", cleos[0]), 0) << "it's for somebody else";
    service.Ask("cleo", Endpoints::RejectInviteToTeam, {cleos[0].Id});
    EXPECT_LT(accept("cleo", cleos[0]), 0);
    EXPECT_EQ(accept("ben", bens[0]), 0) << "invitations also work for closed teams";
    EXPECT_EQ(TeamOf("ben"), "Owls 2");
    EXPECT_LT(accept("cleo", cleos[1]), 0) << "its last member has left it";
    EXPECT_FALSE(service.Ask("cleo", Endpoints::GetTeam, {gulls, {}}).result.Team);
}

TEST_F(TeamsTest, SimulatedTeamsInvitePlayersAfterADay) {
    constexpr std::int64_t day = 24 * 3600;
    AddPlayer("emil", 56);
    for (const char* const player : {"cleo", "emil"})
        service.Data().Execute("INSERT INTO devices (id, profile, first) VALUES (?, ?, ?)", player,
                               player, service.now);
    EXPECT_TRUE(Invites("cleo").empty());
    service.now += day;
    const std::vector<TeamInviteDTO> first = Invites("cleo");
    ASSERT_EQ(first.size(), 1u);
    EXPECT_TRUE(first[0].Team->Id.starts_with("town-") && first[0].Inviter);
    EXPECT_TRUE(Invites("emil").empty()) << "all made-up teams require a higher level";
    EXPECT_EQ(service.Ask("cleo", Endpoints::GetInboxNewItemsCount, {}).result.Invites, 1);

    service.now += 9 * day;
    EXPECT_EQ(Invites("cleo").size(), 1u) << "only one invitation at a time";
    service.Ask("cleo", Endpoints::AcceptInviteToTeam, {first[0].Id});
    service.now += 2 * day;
    EXPECT_TRUE(Invites("cleo").empty()) << "too soon after an answer";
    service.now += day;
    std::string latest = first[0].Team->Id;
    for (int i = 0; i < 40; ++i) {
        const std::vector<TeamInviteDTO> next = Invites("cleo");
        ASSERT_EQ(next.size(), 1u);
        ASSERT_NE(next[0].Team->Id, latest) << "this team was just rejected";
        latest = next[0].Team->Id;
        service.Ask("cleo", Endpoints::RejectInviteToTeam, {next[0].Id});
        service.Ask("ada", Endpoints::CreateInviteToTeam, {"cleo"});  // an extra invitation
        for (const TeamInviteDTO& one : Invites("cleo"))
            service.Ask("cleo", Endpoints::RejectInviteToTeam, {one.Id});
        service.now += 3 * day;
    }
    ASSERT_EQ(Invites("cleo").size(), 1u);
    Teams::Enter(service.Data(), "cleo", Invites("cleo")[0].Team->Id, service.now);
    EXPECT_TRUE(Invites("cleo").empty()) << "no invitation to the player's own team";
}

TEST_F(TeamsTest, ErrorsTellWhyAPlayerCantJoinOrFoundATeam) {
    const std::string gulls = FoundTeam("ben", "Gulls", "open", 40);
    EXPECT_EQ(Join("ben", owls), alreadyInTeam);
    EXPECT_EQ(FoundTeam("ben", "More", "open"), alreadyInTeam);
    EXPECT_EQ(Join("nobody", "town-17"), "Team is full");
    for (const char* const name :
         {"", "  ", "　　　　", "\u3164\u3164\u3164\u3164", "...", "Gulls😀", "Gu\nlls", "→ here",
          "Somebody who never stops talking"})
        EXPECT_EQ(FoundTeam("cleo", name, "open"), "The name isn't valid") << name;
    EXPECT_EQ(FoundTeam("cleo", "Öl & Co.", "secret"), "A team needs a type and a banner");
    AddPlayer("emil", 40);
    EXPECT_EQ(Join("emil", gulls), "Team level requirement not met") << "levels count from 0";
    AddPlayer("finn", 41);
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(Join("finn", gulls), "") << i;
        service.Ask("finn", Endpoints::LeaveTeam, {});
    }
    EXPECT_EQ(Join("finn", gulls), "Profile joined too many teams");
    service.now += 24 * 3600 + 1;
    EXPECT_EQ(Join("finn", gulls), "");
}

// Players who have signed in are in their account's team, not in the device's.
TEST_F(TeamsTest, SigningInMovesThePlayerToTheAccountsTeam) {
    const std::string gulls = FoundTeam("ben", "Gulls", "open");
    Join("cleo", gulls);
    EXPECT_EQ(TeamOf("ben"), "Gulls 2");
    service.Data().Execute("INSERT INTO devices (id, own) VALUES ('ada', 'cleo')");
    EXPECT_EQ(TeamOf("ada"), "Owls 1");
    EXPECT_EQ(TeamOf("ben"), "Gulls 1");
}

TEST_F(TeamsTest, MembersCanHelpWithARequestOnlyOnce) {
    const std::string gulls = FoundTeam("ben", "Gulls", "open");
    for (const char* const player : {"cleo", "dora"}) EXPECT_EQ(Join(player, gulls), "");
    const auto asked =
        service.Ask("ben", Endpoints::CreateLevelHelpRequest, {"main", 59, 2}).result;
    const std::string level = asked.LevelHelpRequest->Id;
    const auto tries = [&](const char* player, bool wins) {
        return service.Ask(player, Endpoints::UpdateLevelHelpRequestAttempt, {level, wins}).why;
    };
    EXPECT_EQ(tries("ben", true), "Invalid levelHelpRequestId") << "players can't help themselves";
    EXPECT_EQ(tries("ada", true), "Invalid levelHelpRequestId")
        << "the request is from another team";
    EXPECT_EQ(tries("cleo", false), "");
    EXPECT_EQ(tries("cleo", true), "Level already tried");
    EXPECT_EQ(tries("dora", true), "");
    const auto seen = service.Ask("ben", Endpoints::GetLevelHelpRequestByProfile, {}).result;
    ASSERT_EQ(seen.LevelHelpRequest->Helpers.size(), 2u);
    EXPECT_EQ(seen.LevelHelpRequest->LevelId, 59);
    EXPECT_FALSE(seen.LevelHelpRequest->Helpers[0].PassedLevel);
    EXPECT_TRUE(seen.LevelHelpRequest->Helpers[1].PassedLevel);
    const auto claim = [&](const char* player) {
        return service.Ask(player, Endpoints::ClaimLevelHelpReward, {level}).returnCode;
    };
    EXPECT_LT(claim("dora"), 0);
    EXPECT_EQ(claim("ben"), 0);
    EXPECT_LT(claim("ben"), 0) << "once";
    EXPECT_FALSE(
        service.Ask("ben", Endpoints::GetLevelHelpRequestByProfile, {}).result.LevelHelpRequest);

    // Requests are removed together with the member who made them.
    service.Ask("dora", Endpoints::CreateLevelHelpRequest, {"main", 59, 2});
    service.Ask("dora", Endpoints::RequestTierBoostersInTeam, {{{{3, 2}}}, "BoosterBomb", true});
    service.Ask("dora", Endpoints::RequestLivesInTeam, {5, true});
    const auto requests = [&] {
        const GetTeamChatResult chat = Chat("cleo");
        return std::ranges::count_if(chat.LifeRequests,
                                     [](const auto& one) { return one.Profile->Id == "dora"; }) +
               std::ranges::count_if(chat.LevelHelpRequests,
                                     [](const auto& one) { return one.Profile->Id == "dora"; }) +
               std::ssize(chat.TierHelpRequests);
    };
    EXPECT_EQ(requests(), 3);
    service.Ask("ben", Endpoints::RemoveTeamMember, {"dora"});
    EXPECT_EQ(requests(), 0);
}

TEST_F(TeamsTest, AreRankedByTheirMembersScores) {
    AddPlayer("emil", 50'000);
    const std::string gulls = FoundTeam("emil", "Gulls", "open");
    const auto teams = service.Ask("ada", Endpoints::GetTeamLeaderboard, {{}, 3}).result.Teams;
    ASSERT_EQ(teams.size(), 3u);
    EXPECT_EQ(teams[0].Id, gulls);
    EXPECT_GE(teams[1].Score, teams[2].Score);
    const auto players =
        service.Ask("ada", Endpoints::GetTeamUserLeaderboard, {{}, 5}).result.Profiles;
    ASSERT_EQ(players.size(), 5u);
    EXPECT_EQ(players[0].Profile->UserName, "emil");
    EXPECT_EQ(players[0].Team->Name, "Gulls");
    EXPECT_TRUE(std::ranges::is_sorted(players, std::greater(),
                                       [](const auto& one) { return one.Profile->Score; }));
}

TEST_F(TeamsTest, SimulatedTeamsReachMostGoalsOfATeamEvent) {
    const auto calendar = CalendarFile::Read(
        *FileSystem::ReadAllText(fileRoots.content + "/Service/Calendar/team-collection.json"));
    const CalendarRun run = calendar->Run(50);
    const auto tierOf = [&](const std::string& team) {
        return Teams::Find(service.Data(), team, service.now)->settings.Find("tct")->Integer();
    };
    constexpr int teams = 40;
    double shares = 0;
    for (int place = 0; place < teams; ++place) {
        const std::string id = "town-" + std::to_string(place);
        const auto team = Teams::Find(service.Data(), id, service.now);
        int won = 0;
        for (const Teams::Member& one : Teams::MembersOf(service.Data(), *team, service.now))
            won += CountWonLevels(*Teams::FindPerson(one.profile.Id), run.start, run.end);
        const Json& tier = run.metaData.Find("tmr")->Items().at(std::size_t(tierOf(id)));
        const double share = won / tier.Find("mr")->Items().back().Find("rp")->Number();
        EXPECT_LT(share, 1.2) << id;
        shares += share / teams;
    }
    EXPECT_NEAR(shares, 0.8, 0.1);

    // Games change the tier after each event.
    AddPlayer("emil", 90);
    EXPECT_EQ(Join("emil", "town-5"), "");
    const auto own = tierOf("town-5");
    for (const auto moved : {own - 1, own + 1}) {
        service.Ask("emil", Endpoints::PatchTeamSettings, {Json::Table({{"tct", moved}}), {}});
        EXPECT_EQ(tierOf("town-5"), std::max(moved, own));
    }
}

TEST_F(TeamsTest, SimulatedTeamsAcceptLivesAndNewMembers) {
    AddPlayer("emil", 90);
    EXPECT_EQ(Join("emil", "town-0"), "");
    const auto send = [&](const std::string& request) {
        return service.Ask("emil", Endpoints::SendLifeInTeam, {request}).why;
    };
    std::vector<LivesRequestDTO> open;
    for (int hours = 0; open.empty() && hours < 48; ++hours, service.now += 3600)
        for (const LivesRequestDTO& one : Chat("emil").LifeRequests)
            if (int(one.ReceivedLives.size()) < one.Amount) open.push_back(one);
    ASSERT_FALSE(open.empty()) << "somebody asks within two days";
    service.now -= 3600;
    EXPECT_EQ(send(open[0].Id), "");
    EXPECT_EQ(send(open[0].Id), "Life already send to this request");
    EXPECT_EQ(send("lives-nobody"), "Invalid lifeRequestId");
    const GetTeamChatResult chat = Chat("emil");
    const auto seen = std::ranges::find(chat.LifeRequests, open[0].Id, &LivesRequestDTO::Id);
    ASSERT_NE(seen, chat.LifeRequests.end());
    EXPECT_EQ(std::ranges::count(seen->ReceivedLives, "emil", &ReceivedItemsDTO::Sender), 1);
    service.now += 60;
    const GetTeamChatResult later = Chat("emil");
    EXPECT_EQ(std::ranges::count(later.Messages, "thanks-" + open[0].Id, &ChatMessageDTO::Id), 1);
    service.now += 24 * 3600;
    EXPECT_EQ(send(open[0].Id), "Life already send to this request");

    // A life is only delivered once, even if the game asks again.
    service.Ask("emil", Endpoints::RequestLivesInTeam, {5, true});
    service.now += 60;
    Chat("emil");
    EXPECT_EQ(service.Ask("emil", Endpoints::GetProfileInbox, {}).result.ProfileInbox->size(), 1u);

    // Made-up owners accept players after a while, if these are still waiting.
    for (const char* const player : {"finn", "greta"}) {
        AddPlayer(player, 90);
        EXPECT_EQ(AskToJoin(player, "town-3"), "");
    }
    FoundTeam("greta", "Gulls", "open");
    EXPECT_EQ(TeamOf("finn"), "");
    service.now += 3600;
    EXPECT_TRUE(TeamOf("finn").starts_with("Brass Band")) << TeamOf("finn");
    EXPECT_TRUE(TeamOf("greta").starts_with("Gulls"));
}

// Also checks that lines don't change afterwards.
TEST_F(TeamsTest, SimulatedMembersRepeatNoMessageWithinAWeek) {
    constexpr int teams = 40, weeks = 53;
    constexpr std::int64_t week = 7 * 24 * 3600;
    AddPlayer("emil", 90);
    for (int place = 0; place < teams; ++place) {
        const auto team = Teams::Find(service.Data(), Format("town-{0}", place), service.now);
        Teams::Enter(service.Data(), "emil", team->id, service.now);
        const auto members = Teams::MembersOf(service.Data(), *team, service.now);
        TeamTalkChecker talk;
        for (int i = 1; i <= weeks; ++i)
            talk.Hear(
                TeamTalk::LinesOf(service.Data(), team->id, members, 0, service.now + i * week));
        EXPECT_EQ(talk.problems, "") << team->name;
        EXPECT_GT(talk.lines, 8 * weeks) << team->name;
    }
}

TEST_F(TeamsTest, SimulatedMembersAnswerPlayers) {
    constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    const std::string gulls = FoundTeam("ben", "Gulls", "open");
    const auto said = [&](std::string_view start) {
        const GetTeamChatResult chat = Chat("ben");
        return std::ranges::count_if(
            chat.Messages, [&](const ChatMessageDTO& one) { return one.Id.starts_with(start); });
    };
    service.now += 70;
    EXPECT_EQ(said("hello-"), 1);
    EXPECT_EQ(Chat("ben").OnlineMembersCount, 1) << "a made-up player";
    for (const char* const text : {"Hello?", "Hello?", "Is it raining?"})
        service.Ask("ben", Endpoints::SendTeamChatMessage, {text});
    service.now += minute;
    EXPECT_EQ(said("answer-"), 1);
    EXPECT_EQ(std::ranges::count(Chat("ben").Messages, "Hello?", &ChatMessageDTO::Text), 1)
        << "the answer may have been lost";
    service.Ask("ben", Endpoints::SendTeamChatMessage, {"Hello?"});
    EXPECT_EQ(std::ranges::count(Chat("ben").Messages, "Hello?", &ChatMessageDTO::Text), 2);
    service.now += 2 * day;
    service.Ask("ben", Endpoints::SendTeamChatMessage, {"Still raining?"});
    service.now += 2 * day;
    const GetTeamChatResult chat = Chat("ben");
    const auto asked = std::ranges::find(chat.Messages, "Still raining?", &ChatMessageDTO::Text);
    ASSERT_NE(asked, chat.Messages.end());
    EXPECT_EQ(said("answer-" + asked->Id), 1) << "each conversation is answered, not each line";

    TeamTalkChecker talk;
    for (int days = 0; days < 40; ++days, service.now += day) {
        const auto team = Teams::Find(service.Data(), gulls, service.now);
        const auto members = Teams::MembersOf(service.Data(), *team, service.now);
        talk.Hear(TeamTalk::LinesOf(service.Data(), gulls, members, 0, service.now));
        if (days % 9 == 8)
            service.Ask("ben", Endpoints::RemoveTeamMember, {members.at(2).profile.Id});
    }
    EXPECT_EQ(talk.problems, "");
}

TEST_F(TeamsTest, FastClocksDontSilenceATeamForLong) {
    constexpr std::int64_t day = 24 * 3600;
    service.now += 365 * day;
    Join("cleo", FoundTeam("ben", "Gulls", "open"));
    service.Ask("ben", Endpoints::SendTeamChatMessage, {"Good evening"});
    service.now += 70;
    const std::string last = Chat("cleo").Messages.back().Id;
    service.now -= 365 * day;
    EXPECT_EQ(TeamOf("ben"), "Gulls 3");
    Chat("cleo");
    service.now += 60;
    EXPECT_TRUE(std::ranges::any_of(Chat("cleo").Messages, [](const ChatMessageDTO& one) {
        return one.Id.starts_with("answer-");
    })) << "a made-up player has joined in the future";
    service.now += day;
    EXPECT_EQ(TeamOf("ben"), "Gulls 7");
    service.Ask("ben", Endpoints::SendTeamChatMessage, {"It's early"});
    const auto news = service.Ask("cleo", Endpoints::GetTeamChat, {.LastReceivedMessageId = last})
                          .result.Messages;
    ASSERT_FALSE(news.empty());
    EXPECT_EQ(news.back().Text, "It's early");
}

TEST_F(TeamsTest, TeamsDontAgeWhileAMachineHasLostItsTime) {
    constexpr std::int64_t month = 30 * 24 * 3600;
    service.now -= month;  // to December 2025, before the game's first day
    TeamOf("ada");
    service.now += month;
    EXPECT_TRUE(OpenJoinRequests("ada").empty());
}

TEST_F(TeamsTest, SimulatedMembersMetIn1970HaventPlayedSince) {
    service.Data().Execute("INSERT INTO devices (id, first) VALUES ('ada', 0)");
    EXPECT_LT(service.Ask("ada", Endpoints::GetTeam, {"town-0", {}}).result.Team->Score, 10'000);
}

// A player's first line of the day is answered, later ones only if they are greetings or questions.
TEST_F(TeamsTest, SimulatedMembersAnswerGreetingsAndQuestions) {
    constexpr std::int64_t day = 24 * 3600;
    FoundTeam("ben", "Gulls", "open");
    const auto say = [&](const char* text) {
        service.Ask("ben", Endpoints::SendTeamChatMessage, {text});
        return Chat("ben").Messages.back().Id;
    };
    const std::string first = say("Is anybody here?");
    service.now += 5 * day;
    std::vector<std::string> order;
    for (const ChatMessageDTO& one : Chat("ben").Messages)
        if (one.Id == "answer-" + first || one.Id.starts_with("hello-"))
            order.push_back(one.Id.substr(0, 5));
    ASSERT_GE(order.size(), 2u);
    EXPECT_EQ(order[0] + order[1], "helloanswe") << "new members say hello before they answer";

    const std::pair<const char*, bool> cases[] = {
        {"Hey", true},         {"HELLO", true},     {"Servus", true},
        {"Ｈｉ！", true},      {"Boa tarde", true}, {"やあ", true},
        {"大家好", true},      {"Who sews?", true}, {"今日は雨ですか。", true},
        {"你们在吗", true},    {"yellow", false},   {"fünf Minuten und los", false},
        {"いやあ、雨", false}, {"I won!", false},   {"This morning I slept", false},
    };
    for (const auto& [text, isAnswered] : cases) {
        service.now += day - service.now % day;
        const std::string opens = say("It rains.");
        for (const char* const more : {"It rains on.", "And on.", "And on and on."}) say(more);
        const std::string later = say(text);
        service.now += 2 * day;
        const GetTeamChatResult chat = Chat("ben");
        const auto answers = [&](const std::string& id) {
            return std::ranges::count(chat.Messages, "answer-" + id, &ChatMessageDTO::Id);
        };
        EXPECT_EQ(answers(opens), 1) << text;
        EXPECT_EQ(answers(later), isAnswered) << text;
    }
}

TEST_F(TeamsTest, NeighboursInTheListHaveDifferentFaces) {
    AddPlayer("emil", 90);
    for (int place = 0; place < 40; ++place)
        for (const int days : {0, 2, 40}) {
            const auto team = Teams::Find(service.Data(), Format("town-{0}", place), service.now);
            auto members = Teams::MembersOf(service.Data(), *team, service.now + days * 24 * 3600);
            std::ranges::stable_sort(members, std::greater(), &Teams::Member::score);
            const auto alike = std::ranges::adjacent_find(members, {}, [](const auto& member) {
                return member.profile.Avatar->Value.value_or("");
            });
            EXPECT_EQ(alike, members.end()) << team->name << ": " << alike->profile.UserName;
        }
}

TEST_F(TeamsTest, AbandonedTeamsGetASimulatedOwner) {
    const auto ownerOf = [&](const std::string& team) {
        const auto found = service.Ask("ada", Endpoints::GetTeam, {team, {}}).result.Team;
        return found ? found->Owner : "none";
    };
    const std::string gulls = FoundTeam("ben", "Gulls", "open"),
                      geese = FoundTeam("cleo", "Geese", "open");
    service.now += 3600;
    service.Ask("ben", Endpoints::UpdateTeam,
                {{{.Name = "Gulls", .Description = {}, .Type = "closed", .Banner = "gull"}}});
    EXPECT_EQ(AskToJoin("dora", gulls), "");
    service.now += 24 * 3600;
    for (const char* const player : {"ben", "cleo"}) service.Ask(player, Endpoints::LeaveTeam, {});
    EXPECT_TRUE(ownerOf(gulls).starts_with("person-")) << ownerOf(gulls);
    EXPECT_EQ(TeamOf("dora"), "") << "the new owner needs some time to accept";
    const auto team = Teams::Find(service.Data(), gulls, service.now);
    Teams::AddArrivals(service.Data(), *team, Teams::maxMembers, false, service.now);
    service.now += 3600;
    EXPECT_EQ(TeamOf("dora"), "") << "the team is full";
    const auto members = Teams::MembersOf(service.Data(), *team, service.now);
    Teams::Leave(service.Data(), members.back().profile.Id, service.now);
    EXPECT_TRUE(TeamOf("dora").starts_with("Gulls")) << TeamOf("dora");

    // Deleting an account also deletes the player's team, and all teams that they named or
    // described last, unless there are other players in them.
    EXPECT_TRUE(ownerOf(geese).starts_with("person-")) << ownerOf(geese);
    service.DeleteDataOf(service.Data(), {.user = "", .profile = "cleo"});
    EXPECT_EQ(ownerOf(geese), "none");
    service.DeleteDataOf(service.Data(), {.user = "", .profile = "ben"});
    EXPECT_TRUE(TeamOf("dora").starts_with("Gulls")) << TeamOf("dora");
    service.DeleteDataOf(service.Data(), {.user = "", .profile = "dora"});
    EXPECT_EQ(ownerOf(gulls), "none");
}

TEST(Remarks, TranslationsAreOptional) {
    const auto all = ReadRemarks("day\nHello|Hallo\nAhoy\n> Who's there?\nnight\n> Sleep well");
    ASSERT_EQ(all.at("day").size(), 2u);
    const Remark& ahoy = all.at("day")[1];
    EXPECT_EQ(ahoy.text[1] + " " + ahoy.answer.value()[1], "Ahoy Who's there?");
    EXPECT_EQ(all.at("night").at(0).text[0], "Sleep well") << "there is no remark above to answer";
}

TEST_F(TeamsTest, SimulatedTeamsHaveDescriptionsInThePlayersLanguage) {
    const auto described = [&](const char* player) {
        return service.Ask(player, Endpoints::GetTeam, {"town-0", {}}).result.Team->Description;
    };
    EXPECT_EQ(described("ben"), "Up before the gulls. Bread at six.");
    service.Data().Execute("INSERT INTO descriptions (id, language) VALUES ('ben', 'German')");
    EXPECT_EQ(described("ben"), "Vor den Möwen auf. Brot um sechs.");
}

TEST_F(TeamsTest, DeveloperCommandsSimulateTeamActivity) {
    EXPECT_EQ(service.Do("ben", "Say", "Hello"), "The player has no team");
    EXPECT_EQ(service.Do("ada", "Apply", "2"), "");
    ASSERT_EQ(OpenJoinRequests("ada").size(), 2u);
    service.Ask("ada", Endpoints::AcceptTeamJoinRequest, {OpenJoinRequests("ada")[0].Id});
    EXPECT_EQ(TeamOf("ada"), "Owls 2");
    EXPECT_EQ(service.Do("ada", "Say", "The kettle is on."), "");
    EXPECT_EQ(Chat("ada").Messages.back().Text, "The kettle is on.");
    EXPECT_EQ(service.Do("ada", "Invite", "\"Gull Watch\""), "Gull Watch");
    EXPECT_EQ(Invites("ada").size(), 1u);
    EXPECT_EQ(service.Do("ada", "Expel", ""), "");
    EXPECT_EQ(TeamOf("ada"), "");
}
