// One thing that the outside world does for the game, such as knowing devices or keeping teams. A
// file in subjects/ with a function of its name is all it takes:
//
//   void AddGreetings(Subject& subject) {
//       subject.Table("greetings", "device TEXT, text TEXT, sent INT");
//       subject.Answer(Endpoints::Greet, [](const Caller& caller, const GreetParameters& asked)
//                                            -> Reply<GreetResult> {
//           if (asked.Text.empty()) return Refusal{ReturnCode::ValidationError, "No text"};
//           caller.data.Do("INSERT INTO greetings VALUES (?, ?, ?)", caller.device, asked.Text,
//                          caller.now);
//           return GreetResult{…};
//       });
//   }
//
// Each request is a transaction: what throws, or is refused with a code below 0, has changed
// nothing. One is answered at a time, so nothing in here needs a lock. It runs beside the game's
// frames, and mustn't touch what belongs to them.
#pragma once
#include "Database.h"
#include "WebServer.h"
#include "cloud/requests/CloudResponse.h"
#include "cloud/requests/Endpoint.h"
#include "cloud/requests/SharedRecords.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"

#include <expected>

class Page;

// Who asks. Requests that aren't signed rightly never come this far.
struct Caller {
    std::string device, user, profile;  // ids; empty where there is none
    std::int64_t now = 0;               // seconds since 1970, by the game's clock
    const Json& body;                   // all that was sent, with "context"
    Database& data;

    // Seconds since then. The clock can be set back: what was written later counts as now.
    std::int64_t Since(std::int64_t then) const { return std::max<std::int64_t>(now - then, 0); }
};

struct Refusal {
    int returnCode = ReturnCode::UnexpectedError;
    std::string why;
};

template <class R> struct Reply {
    Reply(R result) : result(std::move(result)) {}
    Reply(Refusal refusal) : refusal(std::move(refusal)) {}  // 1 is one, too: nothing is newer

    R result{};
    std::optional<Refusal> refusal;
};

// What an action prints, or the sentence that says why it couldn't be done.
using Outcome = std::expected<std::string, std::string>;

// Something that somebody can have the service do, from the game or from the page.
struct ServiceAction {
    std::string name, description;
    std::vector<CommandArgument> arguments;
    bool takesRest = false;  // the last argument is a RestOfLine
    enum Concerns : std::uint8_t { Player, Everybody, TheService } concerns = Player;
    std::function<Outcome(const Caller& player, std::string_view words)> run = {};

    // Adds the command, which hands its arguments on.
    using Send = std::function<Routine(std::string words)>;
    std::function<void(Commands& commands, Send send)> addTo = {};

    // The arguments in the order of their names; those that are null or empty are left out.
    std::string WordsFor(const std::vector<Json>& values) const;
};

class Subject {
public:
    virtual ~Subject() = default;

    // Made if it isn't there. New columns go to the end, with a default.
    virtual void Table(std::string_view name, std::string_view columns) = 0;
    // Where many rows are searched by other columns than the key.
    virtual void Index(std::string_view table, std::string_view columns) = 0;

    template <class P, class R, class Function>
    void Answer(const Endpoint<P, R>& endpoint, Function function) {
        AnswerRaw(endpoint.path, endpoint.mode, [function](const Caller& caller) {
            P asked{};
            JsonSerializer::ApplyHashtableToObject(asked, caller.body);
            Reply<R> reply = function(caller, asked);
            Json answer = JsonSerializer::ObjectToHashtable(reply.result);
            answer.Set("returnCode", reply.refusal ? reply.refusal->returnCode : 0);
            if (reply.refusal) answer.Set("errorInfo", reply.refusal->why);
            return answer;
        });
    }

    // For what is no endpoint, such as collectors and files. A status from 400 on changes nothing.
    using PathHandler = std::function<ServiceAnswer(const ServiceRequest&, Database&)>;
    virtual void Post(std::string path, PathHandler handler) = 0;
    virtual void Get(std::string path, PathHandler handler) = 0;  // also all below it
    virtual void Put(std::string path, PathHandler handler) = 0;  // the same
    // As Get, for what nobody else on this machine may read. Games may, and links of the page.
    virtual void GetForOwner(std::string path, PathHandler handler) = 0;
    void ShareFolder(const std::string& path, std::string folder) {
        Get(path, [start = path.size(), folder = std::move(folder)](const ServiceRequest& asked,
                                                                    Database&) {
            return FileBelow(folder, std::string_view(asked.path).substr(start));
        });
    }

    // What this user's games send there may be longer than a megabyte: a save, a picture.
    void TakeLong(std::string_view path) { longPaths_.emplace_back(path); }

    // A line of Service.Print, such as "events 12".
    virtual void Count(std::string name, std::function<std::int64_t(Database&)> count) = 0;

    // "Gift" is the command Service.Gift of the game and a form on the page. The first argument is
    // who plays: the game that gave the command, or who was chosen on the page.
    template <class Function> void Action(std::string name, std::string description,
                                          std::vector<CommandArgument> arguments,
                                          Function function) {
        AddAction({std::move(name), std::move(description), std::move(arguments)},
                  std::move(function), &Function::operator());
    }
    // The same for what concerns all players: nobody is chosen on the page.
    template <class Function> void ActionForAll(std::string name, std::string description,
                                                std::vector<CommandArgument> arguments,
                                                Function function) {
        AddAction({.name = std::move(name),
                   .description = std::move(description),
                   .arguments = std::move(arguments),
                   .concerns = ServiceAction::Everybody},
                  std::move(function), &Function::operator());
    }

    using Section = std::function<void(Page&, Database&)>;
    virtual void ShowOnPage(Section section) = 0;
    virtual void ShowFirstOnPage(Section section) = 0;  // what players do, before all else

    // Once, before anybody is answered: what is too old goes now, and not in the middle of a game.
    virtual void WhenItStarts(std::function<void(Database&)> work) = 0;

    // Whoever deletes their account takes along all that subjects keep of them.
    struct Leaver {
        struct Device {
            std::string id, uid, install;
        };
        std::string user, profile;         // ids; the profile's is empty where there is none
        std::vector<Device> devices = {};  // on which they have ever been signed in

        // All of theirs in a table with the column "user", also from before they had signed in.
        // What another account has left on the same device stays.
        void TakeFrom(Database& data, const std::string& table,
                      const std::string& column = "device",
                      std::string Device::* name = &Device::id) const {
            const std::string start = "DELETE FROM " + table + " WHERE user = ?";
            if (!user.empty()) data.Do(start, user);
            for (const Device& device : devices)
                data.Do(start + " AND " + column + " = ?", "", device.*name);
        }
    };
    using Leaving = std::function<void(Database&, const Leaver&)>;
    virtual void WhenSomebodyLeaves(Leaving forget) = 0;
    virtual void Forget(Database& data, const Leaver& leaver) = 0;

    // The game runs this service for itself: all that it keeps is this player's.
    bool servesOneGame = false;

protected:
    virtual void AnswerRaw(std::string_view path, AuthenticationMode mode,
                           std::function<Json(const Caller&)> answer) = 0;
    virtual void AddAction(ServiceAction action) = 0;

    std::vector<std::string> longPaths_;

private:
    template <class Function, class Owner, class... Arguments>
    void AddAction(ServiceAction action, Function function,
                   Outcome (Owner::*)(const Caller&, Arguments...) const) {
        action.takesRest =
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
            commands.Add(
                "Service." + action.name, action.description, action.arguments,
                [action, send](std::decay_t<Arguments>... values) {
                    return send(action.WordsFor({JsonSerializer::ObjectToHashtable(values)...}));
                });
        };
        AddAction(std::move(action));
    }
};
