/*
 * Lets the console call the team operations by name, with the arguments given as one JSON object.
 * A map ties each name to a function that reads what it needs from that object and calls the
 * operation; apart from "CanCreateTeam", which prints at once, the entries return a routine that
 * waits for the work and then prints its result as JSON. The ToJson overloads decide what a result
 * looks like in print. AddOperationsByName adds the command, looks the name up and hands the
 * routine to begin, which decides how it is run.
 */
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
// Nothing carries no data, so an operation such as "ClaimLevelHelp" prints true when it succeeds.
Json ToJson(Nothing) { return Json(true); }
Json ToJson(const Team& team) { return JsonSerializer::ObjectToHashtable(team.GetData()); }

// Plain values such as texts and numbers convert to Json in the member list, so an overload can
// describe its whole table in one expression.
Json MakeTable(std::initializer_list<std::pair<const char*, Json>> members) {
    Json table = Json::Table({});
    for (const auto& [name, value] : members) table.Set(name, value);
    return table;
}

Json ToJson(const TeamUser& user) {
    return MakeTable({{"_id", user.Id()},
                      {"name", user.Name()},
                      {"level", user.HumanLevel()},
                      {"score", user.Score()},
                      {"team", user.TeamId()}});
}

// Sender may be null, and such a message is printed with an empty sender rather than without the
// member.
Json ToJson(const ChatMessage& message) {
    return MakeTable({{"_id", message.Id},
                      {"type", int(message.Type)},
                      {"text", message.MessageText()},
                      {"sender", message.Sender ? message.Sender->Name() : ""},
                      {"createdAt", message.CreatedAt}});
}

Json ToJson(const RequestChatMessage& request) {
    // The cast selects the overload for ChatMessage, which fills in the common members. Without
    // it, this function would call itself without end.
    Json table = ToJson(static_cast<const ChatMessage&>(request));
    table.Set("requested", request.AmountRequested());
    table.Set("received", request.AmountReceived());
    return table;
}

// Invites and join requests have no overload of their own and are printed through this one. They
// show only these three members, so the team of an invite is left out.
Json ToJson(const InboxItem& item) {
    return MakeTable(
        {{"_id", item.Id}, {"sender", item.Sender.Name}, {"createdAt", item.CreatedAt}});
}

Json ToJson(const NewInboxItemCounts& count) {
    return MakeTable({{"invites", count.invites}, {"joinRequests", count.joinRequests}});
}

// Keep the overloads for element types above this template. They live in an unnamed namespace,
// where lookup by argument type doesn't find them, so the call inside sees only what is declared
// before this point.
template <class T> Json ToJson(const std::vector<T>& all) {
    Json list = Json::List({});
    for (const T& one : all) list.Add(ToJson(one));
    return list;
}

// The item ids become the member names, so two of a booster with the id "x" print as {"x": 2}.
Json ToJson(const BoostersToClaim& claim) {
    Json table = Json::Table({});
    for (const ItemAmount& item : claim.GetBoostersToClaim()) table.Set(item.itemId, item.amount);
    return table;
}

Json ToJson(const ChatMessages& chat) {
    return MakeTable({{"online", chat.OnlineMembersCount},
                      {"fullRefresh", chat.FullRefresh},
                      {"messages", ToJson(chat.TextMessages)},
                      {"requests", ToJson(chat.RequestMessages)}});
}

// ---------------------------------------------------------------- arguments
class Arguments {
public:
    explicit Arguments(Json members) : members_(std::move(members)) {}

    // A missing member reads as an empty text, so an operation can't tell an argument that was
    // left out from one that was given as "".
    std::string Text(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? value->AsText() : "";
    }
    int Number(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? int(value->Integer()) : 0;
    }
    // A missing member gives a default Json, which lets "PatchSettings" be called with only "set"
    // or only "unset".
    Json GetJson(const char* name) const {
        const Json* const value = members_.Find(name);
        return value ? *value : Json();
    }
    // A missing member counts as false, so "SendLevelHelp" without "success" reports that the help
    // didn't succeed.
    bool IsSet(const char* name) const {
        const Json* const value = members_.Find(name);
        return value && value->Boolean();
    }
    // Reads the whole argument object as one record, so the record's fields are written at the top
    // level of the JSON. The record starts out with its default values, and the members are
    // applied on top.
    template <class T> T All() const {
        T record{};
        JsonSerializer::ApplyHashtableToObject(record, members_);
        return record;
    }
    // Reads a record from a nested object, as in {"team": {...}}, by wrapping that object in
    // Arguments of its own. This leaves room for other members next to it, such as "inviteId" in
    // "AcceptInvite".
    template <class T> T Record(const char* name) const {
        return Arguments(GetJson(name)).All<T>();
    }

private:
    Json members_;
};

// Lives only while an operation is being called, as it is built as a temporary in "Teams.Call". A
// routine that needs something from it later must take its own copy, as PrintAnswer does with the
// pointer to the commands.
struct CallContext {
    Commands* commands;
    ITeamOperations* operations;
    Arguments arguments;
};

using Operation = std::function<Routine(const CallContext& caller)>;

// The parameters are taken by value because the coroutine goes on after the call that made it has
// returned. The copies of result share one value: work writes it through its copy, and it is read
// here only after the yield, when work has ended. No error is known at this point, so a refused
// operation simply prints the value it has left, such as false.
template <class T> Routine PrintResult(Routine work, EnumeratorResult<T> result) {
    co_yield std::move(work);
    PrintLine(JsonSerializer::Encode(ToJson(result.value)));
}

// Works like PrintResult, but a cloud answer also says whether the call went well. The value is
// printed only if it did; otherwise the command fails with the return code and the error text.
template <class T> Routine PrintAnswer(Routine work, CloudAnswer<T> answer, Commands* commands) {
    co_yield std::move(work);
    if (answer.value.DidCompleteWithoutErrors())
        PrintLine(JsonSerializer::Encode(ToJson(answer.value.value)));
    else
        commands->Fail(Format("{0} {1}", answer.value.returnCode, answer.value.errorInfo));
}

// Makes an operation from a function that takes the operations, the arguments and a place for its
// result.
template <class T, class Function> Operation MakeResultOperation(Function function) {
    // T has to be named by the caller, as it can't be deduced from the lambda, while Function is
    // deduced. The result is made anew for each call, so calling the same operation twice never
    // mixes the two results.
    return [function](const CallContext& caller) {
        const EnumeratorResult<T> result;
        // The function is called right here, while the context still exists. What it returns is
        // the routine that PrintResult waits for.
        return PrintResult<T>(function(*caller.operations, caller.arguments, result), result);
    };
}
template <class T, class Function> Operation MakeAnswerOperation(Function function) {
    return [function](const CallContext& caller) {
        const CloudAnswer<T> answer;
        return PrintAnswer<T>(function(*caller.operations, caller.arguments, answer), answer,
                              caller.commands);
    };
}

// The player is a nested object, as in {"player": {...}}, and is used as given, without checking
// that such a player exists.
TeamUser ReadPlayer(const Arguments& arguments) {
    return TeamUser(arguments.Record<TeamUserData>("player"));
}

using Operations = ITeamOperations;
using A = Arguments;
using BoolResult = EnumeratorResult<bool>;

// Built on the first call and kept until the program ends, so references and iterators into it
// stay valid. To add an operation, add an entry here; "Teams.Call" finds it, and offers its name,
// without further changes.
const std::map<std::string, Operation>& AllOperations() {
    static const std::map<std::string, Operation> all{
        {"CanCreateTeam",
         [](const CallContext& caller) {
             // This operation answers at once with a plain bool, so there is no routine to wait
             // for, and an empty one is returned after printing.
             PrintLine(JsonSerializer::Encode(
                 Json(caller.operations->CanCreateTeam(caller.arguments.All<TeamSettings>()))));
             return Routine();
         }},
        {"CreateTeam", MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.CreateTeam(a.All<TeamSettings>(), result);
         })},
        {"EditTeam", MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.EditTeam(a.All<TeamSettings>(), result);
         })},
        {"RemoveMemberFromTeam",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.RemoveMemberFromTeam(ReadPlayer(a), result);
         })},
        {"JoinTeam", MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             // The team is taken from the arguments as it stands. "Teams.Join" differs in that it
             // fetches the team by its id first.
             return o.JoinTeam(Team(a.Record<TeamData>("team")), result);
         })},
        {"LeaveTeam", MakeResultOperation<bool>([](Operations& o, const A&, BoolResult result) {
             return o.LeaveTeam(result);
         })},
        {"AcceptJoinRequest",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.AcceptJoinRequest(a.Text("requestId"), a.Text("joinerId"), result);
         })},
        {"RejectJoinRequest",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.RejectJoinRequest(a.Text("requestId"), result);
         })},
        {"Invite", MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.Invite(ReadPlayer(a), result);
         })},
        {"AcceptInvite",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.AcceptInvite(a.Text("inviteId"), a.Record<TeamData>("team"), result);
         })},
        {"RejectInvite",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.RejectInvite(a.Text("inviteId"), result);
         })},
        {"GetTeam",
         MakeResultOperation<Team>([](Operations& o, const A& a, EnumeratorResult<Team> result) {
             return o.GetTeam(a.Text("teamId"), {}, result);
         })},
        {"GetUserTeam",
         MakeResultOperation<Team>([](Operations& o, const A&, EnumeratorResult<Team> result) {
             return o.GetUserTeam({}, result);
         })},
        {"GetTeamSettings",
         MakeResultOperation<Json>([](Operations& o, const A&, EnumeratorResult<Json> result) {
             return o.GetTeamSettings(result);
         })},
        {"PatchSettings",
         MakeResultOperation<Json>([](Operations& o, const A& a, EnumeratorResult<Json> result) {
             return o.PatchSettings(a.GetJson("set"), a.GetJson("unset"), result);
         })},
        {"Search",
         MakeAnswerOperation<std::vector<Team>>([](Operations& o, const A& a, auto answer) {
             // These are the values that "Teams.Search" passes when it is given a name, including
             // the limit of 100 teams.
             return o.Search({.name = a.Text("name")}, TeamData::ID_PROPERTY_NAME, true, 100,
                             answer);
         })},
        {"GetTeamFriends",
         MakeResultOperation<std::vector<TeamUser>>(
             [](Operations& o, const A&, auto result) { return o.GetTeamFriends(result); })},
        {"GetTeamLeaderboard",
         MakeResultOperation<std::vector<Team>>([](Operations& o, const A& a, auto result) {
             return o.GetTeamLeaderboard(a.Text("country"), result);
         })},
        {"GetUserLeaderboard",
         MakeResultOperation<std::vector<TeamUser>>([](Operations& o, const A& a, auto result) {
             return o.GetUserLeaderboard(a.Text("country"), result);
         })},
        {"SendChatMessage",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.SendChatMessage(a.Text("message"), result);
         })},
        {"RequestLives", MakeResultOperation<bool>([](Operations& o, const A&, BoolResult result) {
             return o.RequestLives(result);
         })},
        {"SendLifeHelp",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.SendLifeHelp(a.Text("requestId"), result);
         })},
        {"RequestBoosters",
         MakeResultOperation<bool>(
             [](Operations& o, const A&, BoolResult result) { return o.RequestBoosters(result); })},
        {"SendBoosterHelp",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.SendBoosterHelp(a.Text("requestId"), result);
         })},
        {"ClaimBoosters",
         MakeAnswerOperation<BoostersToClaim>([](Operations& o, const A& a, auto answer) {
             return o.ClaimBoosters(a.Text("requestId"), answer);
         })},
        {"RequestLevelHelp",
         MakeAnswerOperation<RequestChatMessage>([](Operations& o, const A& a, auto answer) {
             return o.RequestLevelHelp(a.All<LevelHelpRequestData>(), answer);
         })},
        {"SendLevelHelp",
         MakeResultOperation<bool>([](Operations& o, const A& a, BoolResult result) {
             return o.SendLevelHelp(a.Text("requestId"), a.IsSet("success"), result);
         })},
        {"ClaimLevelHelp", MakeAnswerOperation<Nothing>([](Operations& o, const A& a, auto answer) {
             return o.ClaimLevelHelp(a.Text("requestId"), answer);
         })},
        {"GetFullChat", MakeAnswerOperation<ChatMessages>([](Operations& o, const A&, auto answer) {
             return o.GetFullChat(answer);
         })},
        {"GetChatSinceMessage",
         MakeAnswerOperation<ChatMessages>([](Operations& o, const A& a, auto answer) {
             return o.GetChatSinceMessage(a.Text("messageId"), a.Text("messageTimestamp"), answer);
         })},
        {"GetNewItemsCount",
         MakeAnswerOperation<NewInboxItemCounts>([](Operations& o, const A& a, auto answer) {
             return o.GetNewItemsCount(a.Text("latestReceivedTimestamp"), answer);
         })},
        {"GetInvites",
         MakeAnswerOperation<std::vector<Invite>>(
             [](Operations& o, const A&, auto answer) { return o.GetInvites(answer); })},
        {"GetJoinRequests",
         MakeAnswerOperation<std::vector<JoinRequest>>(
             [](Operations& o, const A&, auto answer) { return o.GetJoinRequests(answer); })},
        {"GetActiveLevelHelpRequest",
         MakeAnswerOperation<RequestChatMessage>([](Operations& o, const A&, auto answer) {
             return o.GetActiveLevelHelpRequest(answer);
         })},
    };
    return all;
}
}  // namespace

// The command keeps references to commands and operations and a copy of begin, so both objects
// must live as long as the command can be called.
void AddOperationsByName(Commands& commands, ITeamOperations& operations,
                         std::function<Routine(Routine work)> begin) {
    // Passed as a function, so the list is made when it is asked for. The map keeps its keys
    // sorted, so the names come out in alphabetical order.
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
            // Without arguments an empty object is decoded, so "Teams.Call GetUserTeam" needs no
            // JSON at all.
            const auto members = JsonSerializer::Decode<Json>(arguments ? arguments->text : "{}");
            // Both the name and the JSON must be good before anything is called, so a mistyped
            // command has no effect on the team.
            if (found != AllOperations().end() && members)
                return begin(found->second({&commands, &operations, Arguments(*members)}));
            // If both are wrong, the JSON is reported first, and the unknown name shows up only
            // once the JSON has been corrected.
            commands.Fail(members ? "There is no operation \"" + name + "\""
                                  : "The arguments must be valid JSON");
            return Routine();
        });
}
}  // namespace teams
