// One thing that the service does for the game, such as registering devices or keeping teams. To
// add one, write a file in subjects/ with a function of the same name:
//
//   void AddGreetings(Subject& subject) {
//       subject.CreateTable("greetings", "device TEXT, text TEXT, sent INT");
//       subject.AddEndpoint(
//           Endpoints::Greet,
//           [](const Caller& caller, const GreetParameters& asked) -> Reply<GreetResult> {
//               if (asked.Text.empty()) return Refusal{ReturnCode::ValidationError, "No text"};
//               caller.data.Execute("INSERT INTO greetings VALUES (?, ?, ?)", caller.device,
//                                   asked.Text, caller.now);
//               return GreetResult{…};
//           });
//   }
//
// Each call of an endpoint is a transaction: if the function throws, or refuses with a code below
// 0, its changes are undone. Only one request is answered at a time, so no locks are needed.
// Subjects run on a different thread than the game, and mustn't use anything that belongs to it.
#pragma once
#include "Database.h"
#include "WebServer.h"
#include "cloud/requests/CloudResponse.h"
#include "cloud/requests/Endpoint.h"
#include "cloud/requests/SharedRecords.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/time/date_helper.h"

#include <expected>

class Page;

// The sender of a request. Requests with a wrong signature never get this far.
struct Caller {
    std::string device, user, profile;  // ids; empty if there is none
    std::int64_t now = 0;               // seconds since 1970, by the game's clock
    const Json& body;                   // all that was sent, including "context"
    Database& data;

    // Seconds since this moment. Returns 0 for the future, because the clock can be set back.
    std::int64_t SecondsSince(std::int64_t then) const {
        return std::max<std::int64_t>(now - then, 0);
    }
};

struct Refusal {
    int returnCode = ReturnCode::UnexpectedError;
    std::string reason;
};

template <class R> struct Reply {
    Reply(R result) : result(std::move(result)) {}
    // Code 1 also counts as a refusal: it means that there is nothing newer.
    Reply(Refusal refusal) : refusal(std::move(refusal)) {}

    R result{};
    std::optional<Refusal> refusal;
};

// The text that an action prints, or an error message.
using Outcome = std::expected<std::string, std::string>;

// Something that the service does on demand, from a command in the game or from its page.
struct ServiceAction {
    std::string name, description;
    std::vector<CommandArgument> arguments;
    bool hasRestOfLine = false;  // the last argument is a RestOfLine
    enum Scope : std::uint8_t { Player, Everybody, TheService } scope = Player;
    std::function<Outcome(const Caller& player, std::string_view words)> run = {};

    // Adds the game's command, which passes its arguments to send.
    using Send = std::function<Routine(std::string words)>;
    std::function<void(Commands& commands, Send send)> addTo = {};

    // Formats the arguments for a command. values has one for each argument; null and empty ones
    // are left out.
    std::string FormatArguments(const std::vector<Json>& values) const;
};

class Subject {
public:
    virtual ~Subject() = default;

    // Creates a table if it doesn't exist. Add new columns at the end, with a default, and their
    // value to each "INSERT INTO … VALUES" for this table, which fails unless it has all columns.
    virtual void CreateTable(std::string_view name, std::string_view columns) = 0;
    // For tables with many rows that are searched by columns other than the key.
    virtual void Index(std::string_view table, std::string_view columns) = 0;

    template <class P, class R, class Function>
    void AddEndpoint(const Endpoint<P, R>& endpoint, Function function) {
        AddRawEndpoint(endpoint.path, endpoint.mode, [function](const Caller& caller) {
            P asked{};
            JsonSerializer::ApplyHashtableToObject(asked, caller.body);
            Reply<R> reply = function(caller, asked);
            Json answer = JsonSerializer::ObjectToHashtable(reply.result);
            answer.Set("returnCode", reply.refusal ? reply.refusal->returnCode : 0);
            if (reply.refusal) answer.Set("errorInfo", reply.refusal->reason);
            return answer;
        });
    }

    // For paths that aren't endpoints, such as collectors and files. If a handler for Post or Put
    // returns a status of 400 or more, the database stays unchanged.
    using PathHandler = std::function<ServiceAnswer(const ServiceRequest&, Database&)>;
    virtual void Post(std::string path, PathHandler handler) = 0;
    virtual void Get(std::string path, PathHandler handler) = 0;  // also for all paths below it
    virtual void Put(std::string path, PathHandler handler) = 0;  // also for all paths below it
    // Like Get, but closed to other users of this machine. Games and links on the page have access.
    virtual void GetForOwner(std::string path, PathHandler handler) = 0;
    void ShareFolder(const std::string& path, std::string folder) {
        Get(path, [start = path.size(), folder = std::move(folder)](const ServiceRequest& asked,
                                                                    Database&) {
            return ServeFile(folder, std::string_view(asked.path).substr(start));
        });
    }

    // Lets this user's games send more than a megabyte to this path, for example a save or a
    // picture. Other paths refuse that, and the game takes the refusal for a lost connection.
    void AllowLongBodies(std::string_view path) { longPaths_.emplace_back(path); }

    // Adds a number to Service.Print and to the page, such as "events 12".
    virtual void Count(std::string name, std::function<std::int64_t(Database&)> count) = 0;

    // "Gift" becomes the command Service.Gift in the game. To show it on the page, call
    // Page::Action. The function's first argument is the player whose game sent the command, or who
    // was chosen on the page.
    template <class Function> void Action(std::string name, std::string description,
                                          std::vector<CommandArgument> arguments,
                                          Function function) {
        AddAction({std::move(name), std::move(description), std::move(arguments)},
                  std::move(function), &Function::operator());
    }
    // For actions that aren't about a certain player, so none has to be chosen on the page.
    template <class Function> void ActionForAll(std::string name, std::string description,
                                                std::vector<CommandArgument> arguments,
                                                Function function) {
        AddAction({.name = std::move(name),
                   .description = std::move(description),
                   .arguments = std::move(arguments),
                   .scope = ServiceAction::Everybody},
                  std::move(function), &Function::operator());
    }

    using Section = std::function<void(Page&, Database&)>;
    virtual void ShowOnPage(Section section) = 0;
    virtual void ShowFirstOnPage(Section section) = 0;  // above the others, for what players do

    // Runs once, before the first request is answered. Delete old rows here, so that it doesn't
    // slow down the game.
    virtual void OnServiceStart(std::function<void(Database&)> work) = 0;
    // The privacy page promises that notes on what people play are deleted after thirty days. This
    // is the start of the oldest day that is kept.
    static std::int64_t StartOfKeptNotes() {
        constexpr std::int64_t lengthOfDay = 86400, keptDays = 30;
        return (DateHelper::UnixNow() / lengthOfDay - keptDays) * lengthOfDay;
    }

    // A player who has deleted their account. Subjects must delete everything they keep about them.
    struct DeletedAccount {
        struct Device {
            std::string id, uid, install;
        };
        // Ids; profile is empty if there is none. If the player had another one before signing in,
        // subjects are called once for each.
        std::string user, profile;
        std::vector<Device> devices = {};  // all on which they have ever signed in

        // Deletes their rows from a table with the column "user", even those from before they
        // signed in. Rows that other accounts have left on the same device stay.
        void DeleteRows(Database& data, const std::string& table,
                        const std::string& column = "device",
                        std::string Device::* name = &Device::id) const {
            const std::string start = "DELETE FROM " + table + " WHERE user = ?";
            if (!user.empty()) data.Execute(start, user);
            for (const Device& device : devices)
                data.Execute(start + " AND " + column + " = ?", "", device.*name);
        }
    };
    using Leaving = std::function<void(Database&, const DeletedAccount&)>;
    virtual void OnUserDeleted(Leaving forget) = 0;
    virtual void DeleteDataOf(Database& data, const DeletedAccount& leaver) = 0;

    // True if the game runs this service for itself. All data then belongs to this player.
    bool servesOneGame = false;

protected:
    virtual void AddRawEndpoint(std::string_view path, AuthenticationMode mode,
                                std::function<Json(const Caller&)> answer) = 0;
    virtual void AddAction(ServiceAction action) = 0;

    std::vector<std::string> longPaths_;

private:
    template <class Function, class Owner, class... Arguments>
    void AddAction(ServiceAction action, Function function,
                   Outcome (Owner::*)(const Caller&, Arguments...) const) {
        action.hasRestOfLine =
            (... || (std::is_same_v<std::decay_t<Arguments>, RestOfLine> ||
                     std::is_same_v<std::decay_t<Arguments>, std::optional<RestOfLine>>));
        action.run = [function = std::move(function), arguments = action.arguments](
                         const Caller& player, std::string_view line) -> Outcome {
            CommandWords words(arguments, line);
            std::tuple<std::decay_t<Arguments>...> values;
            const auto read = [&]<class T>(T& value) { words.Read(memberType<T>, &value); };
            std::apply([&](auto&... value) { (read(value), ...); }, values);
            if (std::string problem = words.Problem(); !problem.empty())
                return std::unexpected(std::move(problem));
            return std::apply([&](auto&... value) { return function(player, std::move(value)...); },
                              values);
        };
        action.addTo = [action](Commands& commands, ServiceAction::Send send) {
            commands.Add("Service." + action.name, action.description, action.arguments,
                         [action, send](std::decay_t<Arguments>... values) {
                             return send(action.FormatArguments(
                                 {JsonSerializer::ObjectToHashtable(values)...}));
                         });
        };
        AddAction(std::move(action));
    }
};
