// Runs subjects of the service without its web server. Tests can send requests as any player, and
// set the time.
//
//   SubjectAlone service{AddTournaments, AddCalendar};
//   service.now += 60;
//   const auto status = service.Ask("ada", Endpoints::GenericTournamentProfileStatus, {"run-1"});
//   EXPECT_EQ(service.Do("ada", "Standings", "magic-tournament"), "12 Ada");
#pragma once
#include "engine/files/temporary_folder.h"
#include "service/Callers.h"
#include "service/Sqlite.h"

class SubjectAlone final : public Subject {
public:
    using AddSubject = void (*)(Subject&);

    SubjectAlone(std::initializer_list<AddSubject> subjects) {
        CreateTable("devices", Callers::columns);
        for (const AddSubject add : subjects) add(*this);
    }

    template <class P, class R> struct Answered {
        R result;
        int returnCode = 0;
        std::string why;
    };

    template <class P, class R>
    Answered<P, R> Ask(const std::string& profile, const Endpoint<P, R>& endpoint, const P& asked) {
        const Json body = JsonSerializer::ObjectToHashtable(asked);
        Json answer;
        data_.InTransaction([&] {
            answer = answers_.at(std::string(endpoint.path))(CallerOf(profile, body));
            return answer.Find("returnCode")->Integer() >= 0;
        });
        const Json* const why = answer.Find("errorInfo");
        Answered<P, R> answered{
            {}, int(answer.Find("returnCode")->Integer()), why ? why->Text() : ""};
        JsonSerializer::ApplyHashtableToObject(answered.result, answer);
        return answered;
    }

    // Returns what the action prints, or its error message.
    std::string Do(const std::string& profile, std::string_view action, std::string_view words) {
        const Json nothing;
        const auto outcome =
            actions_.at(std::string(action)).run(CallerOf(profile, nothing), words);
        return outcome ? *outcome : outcome.error();
    }

    Database& Data() { return data_; }

    std::string user;                  // who has signed in on all devices; empty: nobody
    std::int64_t now = 1'767'639'600;  // 5 January 2026, 19:00, when many people play

    void CreateTable(std::string_view name, std::string_view columns) override {
        data_.AddTable(name, columns);
    }
    void Index(std::string_view table, std::string_view columns) override {
        data_.AddIndex(table, columns);
    }
    void OnServiceStart(std::function<void(Database&)>) override {}
    void Post(std::string, PathHandler) override {}
    void Get(std::string, PathHandler) override {}
    void GetForOwner(std::string, PathHandler) override {}
    void Put(std::string, PathHandler) override {}
    void Count(std::string, std::function<std::int64_t(Database&)>) override {}
    void ShowOnPage(Section) override {}
    void ShowFirstOnPage(Section) override {}
    void OnUserDeleted(Leaving forget) override { leaving_.push_back(std::move(forget)); }
    void DeleteDataOf(Database& data, const DeletedAccount& leaver) override {
        for (const Leaving& forget : leaving_) forget(data, leaver);
    }

private:
    Caller CallerOf(const std::string& profile, const Json& body) {
        return {.device = profile,
                .user = user,
                .profile = profile,
                .now = now,
                .body = body,
                .data = data_};
    }
    void AddRawEndpoint(std::string_view path, AuthenticationMode,
                        std::function<Json(const Caller&)> answer) override {
        answers_[std::string(path)] = std::move(answer);
    }
    void AddAction(ServiceAction action) override { actions_[action.name] = std::move(action); }

    TemporaryFolder folder_;
    Sqlite data_{folder_ / "service.db"};
    std::map<std::string, std::function<Json(const Caller&)>> answers_;
    std::map<std::string, ServiceAction> actions_;
    std::vector<Leaving> leaving_;
};
