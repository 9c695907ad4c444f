// The local stand-in for the game's servers. It runs in the game's own process or in a program of
// its own, and stores its data in fileRoots.data.
#pragma once
#include "Callers.h"
#include "Faults.h"
#include "Sqlite.h"
#include "Subject.h"

#include <atomic>
#include <mutex>
#include <thread>

class HtmlPage;

class Service final : Subject {
public:
    using AddSubject = void (*)(Subject&);
    static std::vector<AddSubject> AllSubjects();  // one for each file in subjects/

    enum class Clients : std::uint8_t { OneGame, Several };
    explicit Service(const std::vector<AddSubject>& subjects = AllSubjects(),
                     Clients serves = Clients::Several);
    ~Service() override;

    // Returns the service's address, such as "http://127.0.0.1:4711". Empty if the port is taken.
    std::string Start(int port = 0);
    // The file that opens the service's page. Only its owner can read it.
    const std::string& PageFile() const { return pageFile_; }

    bool IsAway() const { return isAway_; }
    const std::vector<ServiceAction>& Actions() const { return actions_; }

private:
    struct EndpointRow {
        AuthenticationMode mode;
        std::function<Json(const Caller&)> answer;
    };
    struct PathRow {
        std::string method, path;
        PathHandler handler;
        bool isForOwner = false;
    };
    struct CountRow {
        std::string name;
        std::function<std::int64_t(Database&)> count;
    };
    struct RequestStats {
        int count = 0, lastCode = 0;
    };
    using Paths = std::map<std::string, RequestStats>;

    // The functions for subjects.
    void CreateTable(std::string_view name, std::string_view columns) override;
    void Index(std::string_view table, std::string_view columns) override;
    void Post(std::string path, PathHandler handler) override;
    void Get(std::string path, PathHandler handler) override;
    void GetForOwner(std::string path, PathHandler handler) override;
    void Put(std::string path, PathHandler handler) override;
    void Count(std::string name, std::function<std::int64_t(Database&)> count) override;
    void ShowOnPage(Section section) override;
    void ShowFirstOnPage(Section section) override;
    void OnServiceStart(std::function<void(Database&)> work) override {
        startHandlers_.push_back(std::move(work));
    }
    void OnUserDeleted(Leaving forget) override { deletionHandlers_.push_back(std::move(forget)); }
    void DeleteDataOf(Database& data, const DeletedAccount& leaver) override {
        for (const Leaving& forget : deletionHandlers_) forget(data, leaver);
        wasUserDeleted_ = true;
    }
    void AddRawEndpoint(std::string_view path, AuthenticationMode mode,
                        std::function<Json(const Caller&)> answer) override;
    void AddAction(ServiceAction action) override;

    void AddOwnActions();
    Outcome Print();
    Outcome PrintRequests() const;

    // Access control.
    ServiceAnswer AnswerHandshake(const ServiceRequest& request);
    std::string KeyFor(std::string_view path) const;
    bool IsFromOwner(const ServiceRequest& request) const;
    bool AllowsLongBody(const ServiceRequest& head) const;
    void WritePageFile();

    // Requests from games.
    ServiceAnswer HandleRequest(const ServiceRequest& request);
    void Open();  // only the first call does anything
    ServiceAnswer AnswerGame(const ServiceRequest& request);
    ServiceAnswer SimulateRefusal(const ServiceRequest& request, int number, int& code);
    ServiceAnswer Dispatch(const ServiceRequest& request, int& code);
    ServiceAnswer AnswerUnknownPath(const ServiceRequest& request, int& code);
    ServiceAnswer AnswerEndpoint(const EndpointRow& row, const ServiceRequest& request, int& code);
    std::optional<Refusal> Check(AuthenticationMode mode, const ServiceRequest& request,
                                 const Json& body);
    Json RunEndpoint(const EndpointRow& row, const Json& body, std::string& install);
    ServiceAnswer AnswerPath(const PathRow& row, const ServiceRequest& request);
    ServiceAnswer WrapAnswer(Json answer, const std::string& uid);
    void PurgeDeletedUsers();
    void LogFailure(const std::string& why);

    // The page, and the actions.
    ServiceAnswer ShowPage(const ServiceRequest& request);
    void ShowOwnSections(HtmlPage& page);
    ServiceAnswer RunAction(const ServiceRequest& request);
    Outcome Run(const ServiceAction& action, const ServiceRequest& request);

    // The keys in the page's forms and links are computed from key_. Each gives access to one path
    // until this service ends. A cookie wouldn't be safe, because browsers send it to every port of
    // the machine.
    const std::string key_, pageFile_;
    std::mutex mutex_;  // one request at a time
    Sqlite data_;
    Callers callers_;
    Faults faults_;
    std::atomic<bool> isAway_ = false;
    double answerDelay_ = 0;  // seconds
    std::string address_, lastFailure_;

    std::map<std::string, EndpointRow, std::less<>> endpoints_;
    std::vector<PathRow> paths_;
    std::vector<CountRow> counts_;
    std::vector<std::function<void(Database&)>> startHandlers_;
    std::vector<Leaving> deletionHandlers_;
    std::vector<ServiceAction> actions_;
    std::vector<Section> firstSections_, sections_;
    Paths requestStats_;

    bool isOpen_ = false, wasUserDeleted_ = false;
    std::jthread opening_;  // these two use the members above, so they must end first
    WebServer server_;
};
