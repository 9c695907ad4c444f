#include "OperationsByName.h"

#include "ITeamOperations.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <map>

namespace teams {
namespace {
// ---------------------------------------------------------------- results as JSON
Json ToJson(bool value) { return Json(value); }
Json ToJson(const Json& value) { return value; }
Json ToJson(Nothing) { return Json(true); }
Json ToJson(const Team& team) { return JsonSerializer::ObjectToHashtable(team.GetData()); }

Json Table(std::initializer_list<std::pair<const char*, Json>> members) {
    Json table = Json::Table({});
    for (const auto& [name, value] : members) table.Set(name, value);
    return table;
}

Json ToJson(const TeamUser& user) {
    return Table({{"_id", user.Id()},
                  {"name", user.Name()},
                  {"level", user.HumanLevel()},
                  {"score", user.Score()},
                  {"team", user.TeamId()}});
}

Json ToJson(const ChatMessage& message) {
    return Table({{"_id", message.Id},
                  {"type", int(message.Type)},
                  {"text", message.MessageText()},
                  {"sender", message.Sender ? message.Sender->Name() : ""},
                  {"createdAt", message.CreatedAt}});
}

Json ToJson(const RequestChatMessage& request) {
    Json table = ToJson(static_cast<const ChatMessage&>(request));
    table.Set("requested", request.AmountRequested());
    table.Set("received", request.AmountReceived());
    return table;
}

Json ToJson(const InboxItem& item) {
    return Table({{"_id", item.Id}, {"sender", item.Sender.Name}, {"createdAt", item.CreatedAt}});
}

Json ToJson(const NewInboxItems& count) {
    return Table({{"invites", count.invites}, {"joinRequests", count.joinRequests}});
}

template <class T> Json ToJson(const std::vector<T>& all) {
    Json list = Json::List({});
    for (const T& one : all) list.Add(ToJson(one));
    return list;
}

Json ToJson(const BoostersToClaim& claim) {
    Json table = Json::Table({});
    for (const ItemAmount& item : claim.GetBoostersToClaim()) table.Set(item.itemId, item.amount);
    return table;
}

Json ToJson(const ChatMessages& chat) {
    return Table({{"online", chat.OnlineMembersCount},
                  {"fullRefresh", chat.FullRefresh},
                  {"messages", ToJson(chat.TextMessages)},
                  {"requests", ToJson(chat.RequestMessages)}});
}

// ---------------------------------------------------------------- arguments
class Arguments {
public:
    explicit Arguments(Json members) : members_(std::move(members)) {}

    std::string Text(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? value->AsText() : "";
    }
    int Number(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? int(value->Whole()) : 0;
    }
    Json Tree(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? *value : Json();
    }
    bool IsSet(const char* name) const {
        const Json* const value = members_.Find(name);
        return value && value->Truth();
    }
    template <class T> T All() const {
        T record{};
        JsonSerializer::ApplyHashtableToObject(record, members_);
        return record;
    }
    template <class T> T Record(const char* name) const { return Arguments(Tree(name)).All<T>(); }

private:
    Json members_;
};

struct Caller {
    Commands* commands;
    ITeamOperations* operations;
    Arguments arguments;
};

using Operation = std::function<Routine(const Caller& caller)>;

template <class T> Routine PrintResult(Routine work, EnumeratorResult<T> result) {
    co_yield std::move(work);
    PrintLine(JsonSerializer::Encode(ToJson(result.value)));
}

template <class T> Routine PrintAnswer(Routine work, CloudAnswer<T> answer, Commands* commands) {
    co_yield std::move(work);
    if (answer.value.DidCompleteWithoutErrors())
        PrintLine(JsonSerializer::Encode(ToJson(answer.value.value)));
    else
        commands->Fail(Format("{0} {1}", answer.value.returnCode, answer.value.errorInfo));
}

// Makes an operation from a function that takes the operations, the arguments and a place for its
// result.
template <class T, class Function> Operation Giving(Function function) {
    return [function](const Caller& caller) {
        const EnumeratorResult<T> result;
        return PrintResult<T>(function(*caller.operations, caller.arguments, result), result);
    };
}
template <class T, class Function> Operation Answering(Function function) {
    return [function](const Caller& caller) {
        const CloudAnswer<T> answer;
        return PrintAnswer<T>(function(*caller.operations, caller.arguments, answer), answer,
                              caller.commands);
    };
}

TeamUser PlayerIn(const Arguments& arguments) {
    return TeamUser(arguments.Record<TeamUserData>("player"));
}

using Operations = ITeamOperations;
using A = Arguments;
using Bool = EnumeratorResult<bool>;

const std::map<std::string, Operation>& AllOperations() {
    static const std::map<std::string, Operation> all{
        {"CanCreateTeam",
         [](const Caller& caller) {
             PrintLine(JsonSerializer::Encode(
                 Json(caller.operations->CanCreateTeam(caller.arguments.All<TeamSettings>()))));
             return Routine();
         }},
        {"CreateTeam", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.CreateTeam(a.All<TeamSettings>(), result);
         })},
        {"EditTeam", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.EditTeam(a.All<TeamSettings>(), result);
         })},
        {"RemoveMemberFromTeam", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.RemoveMemberFromTeam(PlayerIn(a), result);
         })},
        {"JoinTeam", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.JoinTeam(Team(a.Record<TeamData>("team")), result);
         })},
        {"LeaveTeam",
         Giving<bool>([](Operations& o, const A&, Bool result) { return o.LeaveTeam(result); })},
        {"AcceptJoinRequest", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.AcceptJoinRequest(a.Text("requestId"), a.Text("joinerId"), result);
         })},
        {"RejectJoinRequest", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.RejectJoinRequest(a.Text("requestId"), result);
         })},
        {"Invite", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.Invite(PlayerIn(a), result);
         })},
        {"AcceptInvite", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.AcceptInvite(a.Text("inviteId"), a.Record<TeamData>("team"), result);
         })},
        {"RejectInvite", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.RejectInvite(a.Text("inviteId"), result);
         })},
        {"GetTeam", Giving<Team>([](Operations& o, const A& a, EnumeratorResult<Team> result) {
             return o.GetTeam(a.Text("teamId"), {}, result);
         })},
        {"GetUserTeam", Giving<Team>([](Operations& o, const A&, EnumeratorResult<Team> result) {
             return o.GetUserTeam({}, result);
         })},
        {"GetTeamSettings",
         Giving<Json>([](Operations& o, const A&, EnumeratorResult<Json> result) {
             return o.GetTeamSettings(result);
         })},
        {"PatchSettings",
         Giving<Json>([](Operations& o, const A& a, EnumeratorResult<Json> result) {
             return o.PatchSettings(a.Tree("set"), a.Tree("unset"), result);
         })},
        {"Search", Answering<std::vector<Team>>([](Operations& o, const A& a, auto answer) {
             return o.Search({.name = a.Text("name")}, TeamData::ID_PROPERTY_NAME, true, 100,
                             answer);
         })},
        {"GetTeamFriends", Giving<std::vector<TeamUser>>([](Operations& o, const A&, auto result) {
             return o.GetTeamFriends(result);
         })},
        {"GetTeamLeaderboard",
         Giving<std::vector<Team>>([](Operations& o, const A& a, auto result) {
             return o.GetTeamLeaderboard(a.Text("country"), result);
         })},
        {"GetUserLeaderboard",
         Giving<std::vector<TeamUser>>([](Operations& o, const A& a, auto result) {
             return o.GetUserLeaderboard(a.Text("country"), result);
         })},
        {"SendChatMessage", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.SendChatMessage(a.Text("message"), result);
         })},
        {"RequestLives",
         Giving<bool>([](Operations& o, const A&, Bool result) { return o.RequestLives(result); })},
        {"SendLifeHelp", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.SendLifeHelp(a.Text("requestId"), result);
         })},
        {"RequestBoosters", Giving<bool>([](Operations& o, const A&, Bool result) {
             return o.RequestBoosters(result);
         })},
        {"SendBoosterHelp", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.SendBoosterHelp(a.Text("requestId"), result);
         })},
        {"ClaimBoosters", Answering<BoostersToClaim>([](Operations& o, const A& a, auto answer) {
             return o.ClaimBoosters(a.Text("requestId"), answer);
         })},
        {"RequestLevelHelp",
         Answering<RequestChatMessage>([](Operations& o, const A& a, auto answer) {
             return o.RequestLevelHelp(a.All<LevelHelpRequestData>(), answer);
         })},
        {"SendLevelHelp", Giving<bool>([](Operations& o, const A& a, Bool result) {
             return o.SendLevelHelp(a.Text("requestId"), a.IsSet("success"), result);
         })},
        {"ClaimLevelHelp", Answering<Nothing>([](Operations& o, const A& a, auto answer) {
             return o.ClaimLevelHelp(a.Text("requestId"), answer);
         })},
        {"GetFullChat", Answering<ChatMessages>([](Operations& o, const A&, auto answer) {
             return o.GetFullChat(answer);
         })},
        {"GetChatSinceMessage", Answering<ChatMessages>([](Operations& o, const A& a, auto answer) {
             return o.GetChatSinceMessage(a.Text("messageId"), a.Text("messageTimestamp"), answer);
         })},
        {"GetNewItemsCount", Answering<NewInboxItems>([](Operations& o, const A& a, auto answer) {
             return o.GetNewItemsCount(a.Text("latestReceivedTimestamp"), answer);
         })},
        {"GetInvites", Answering<std::vector<Invite>>([](Operations& o, const A&, auto answer) {
             return o.GetInvites(answer);
         })},
        {"GetJoinRequests",
         Answering<std::vector<JoinRequest>>(
             [](Operations& o, const A&, auto answer) { return o.GetJoinRequests(answer); })},
        {"GetActiveLevelHelpRequest",
         Answering<RequestChatMessage>([](Operations& o, const A&, auto answer) {
             return o.GetActiveLevelHelpRequest(answer);
         })},
    };
    return all;
}
}  // namespace

void AddOperationsByName(Commands& commands, ITeamOperations& operations,
                         std::function<Routine(Routine work)> begin) {
    const auto names = [] {
        std::vector<std::string> all;
        for (const auto& [name, operation] : AllOperations()) all.push_back(name);
        return all;
    };
    commands.Add(
        "Teams.Call",
        "Calls an operation by its name, with its arguments as members of a JSON object, and "
        "prints the result",
        {{"operation", names}, {"arguments"}},
        [&commands, &operations, begin](std::string name, std::optional<RestOfLine> arguments) {
            const auto found = AllOperations().find(name);
            const auto members = JsonSerializer::Decode<Json>(arguments ? arguments->text : "{}");
            if (found != AllOperations().end() && members)
                return begin(found->second({&commands, &operations, Arguments(*members)}));
            commands.Fail(members ? "There is no operation \"" + name + "\""
                                  : "The arguments must be valid JSON");
            return Routine();
        });
}
}  // namespace teams
