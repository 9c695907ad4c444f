#include "Service.h"

#include "HtmlPage.h"
#include "engine/files/disk.h"
#include "engine/files/roots.h"
#include "engine/web/service_handshake.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "foundation/time/date_helper.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <unistd.h>
#include <utility>

namespace {
constexpr LogCategory serviceLog{"Service"};

// Null if the text isn't a table.
Json TableIn(const std::string& text) {
    const auto parsed = JsonText::Parse(text);
    return parsed && parsed->Top().Is() == JsonText::Node::Table ? parsed->Top().Tree() : Json();
}

// Checks the Host header. Another web site could point its own name to this machine, and browsers
// would then treat its pages as the service's.
bool IsForThisMachine(const ServiceRequest& request) {
    const std::string host = request.Header("host"), name = host.substr(0, host.rfind(':'));
    return name == "127.0.0.1" || name == "localhost";
}

// True if a page of another web site made the browser send this request, unless it's a GET.
bool IsCrossSite(const ServiceRequest& request) {
    const std::string origin = request.Header("origin");
    return request.method != "GET" && !origin.empty() &&
           origin != "http://" + request.Header("host");
}

// Collectors answer with "rc", backups with "returnCode", and files only with a status.
int CodeOf(const ServiceAnswer& answer) {
    if (answer.status != 200 || !answer.text.starts_with('{')) return answer.status;
    const Json table = TableIn(answer.text);
    for (const char* const name : {"rc", "returnCode"})
        if (const Json* const code = table.Find(name)) return int(code->Integer());
    return answer.status;
}
}  // namespace

Service::Service(const std::vector<AddSubject>& subjects, Clients serves)
    : key_(RandomBytes(32)),
      pageFile_(fileRoots.data + "/service.html"),
      data_(fileRoots.data + "/service.db"),
      callers_(fileRoots.configuration),
      server_([this](const ServiceRequest& request) { return HandleRequest(request); },
              [this](const ServiceRequest& head) { return AllowsLongBody(head); }) {
    CreateTable("devices", Callers::columns);
    Count("devices", [](Database& data) {
        return data.Query("SELECT count(*) FROM devices")[0][0].Integer();
    });
    AddOwnActions();
    servesOneGame = serves == Clients::OneGame;
    for (const AddSubject add : subjects) add(*this);
}

Service::~Service() {
    if (address_.empty()) return;
    unlink(pageFile_.c_str());
    Handshake::StopRequiringHandshake(address_);
}

// Opens the database on another thread, so that the game needn't wait for it.
std::string Service::Start(int port) {
    address_ = server_.Start(port);
    if (!address_.empty()) WritePageFile();
    opening_ = std::jthread([this] {
        const std::lock_guard lock(mutex_);
        Open();
    });
    return address_;
}

void Service::Open() {
    if (std::exchange(isOpen_, true)) return;
    try {
        data_.InTransaction([this] {
            for (const auto& work : startHandlers_) work(data_);
            return true;
        });
    } catch (const std::exception& error) {
        LogFailure(error.what());
    }
}

// ---------------------------------------------------------------- for subjects
void Service::CreateTable(std::string_view name, std::string_view columns) {
    data_.AddTable(name, columns);
}
void Service::Index(std::string_view table, std::string_view columns) {
    data_.AddIndex(table, columns);
}
void Service::Post(std::string path, PathHandler handler) {
    paths_.push_back({"POST", std::move(path), std::move(handler)});
}
void Service::Get(std::string path, PathHandler handler) {
    paths_.push_back({"GET", std::move(path), std::move(handler)});
}
void Service::GetForOwner(std::string path, PathHandler handler) {
    paths_.push_back({"GET", std::move(path), std::move(handler), true});
}
void Service::Put(std::string path, PathHandler handler) {
    paths_.push_back({"PUT", std::move(path), std::move(handler)});
}
void Service::Count(std::string name, std::function<std::int64_t(Database&)> count) {
    counts_.push_back({std::move(name), std::move(count)});
}
void Service::ShowOnPage(Section section) { sections_.push_back(std::move(section)); }
void Service::ShowFirstOnPage(Section section) { firstSections_.push_back(std::move(section)); }
void Service::AddAction(ServiceAction action) { actions_.push_back(std::move(action)); }

void Service::AddRawEndpoint(std::string_view path, AuthenticationMode mode,
                             std::function<Json(const Caller&)> answer) {
    if (!endpoints_.emplace(path, EndpointRow{mode, std::move(answer)}).second)
        throw std::logic_error(Format("Two subjects answer \"{0}\"", path));
}

// ---------------------------------------------------------------- access control
ServiceAnswer Service::AnswerHandshake(const ServiceRequest& request) {
    using Handshake::Side;
    ServiceConnection& other = *request.connection;
    const std::string secret = callers_.GameSecret(), answer = request.Field("answer");
    if (secret.empty()) return {403, "The game hasn't created its secrets yet"};
    if (answer.empty()) {
        other.question = Handshake::NewQuestion();
        return {200,
                Handshake::Answer(Side::Service, other.port, request.Field("question"), secret) +
                    other.question};
    }
    const std::string question = std::exchange(other.question, "");
    other.isFromOwner =
        !question.empty() &&
        Handshake::AreEqual(answer, Handshake::Answer(Side::Game, other.port, question, secret));
    return {other.isFromOwner ? 200 : 403};
}

std::string Service::KeyFor(std::string_view path) const {
    return ToHex(ComputeHmac(HashKind::Sha256, key_, path));
}

bool Service::IsFromOwner(const ServiceRequest& request) const {
    return request.connection->isFromOwner ||
           Handshake::AreEqual(request.Field(HtmlPage::keyField), KeyFor(request.path));
}

// Only this user's games may send long bodies. Otherwise other users of this machine could fill its
// memory.
bool Service::AllowsLongBody(const ServiceRequest& head) const {
    return head.connection->isFromOwner &&
           std::ranges::any_of(longPaths_, [&head](const std::string& path) {
               return head.path.starts_with(path);
           });
}

// Always creates a new file. If somebody already had the old one open, they could read the new key.
void Service::WritePageFile() {
    const std::string text = RedirectPage(address_ + "/", {{HtmlPage::keyField, KeyFor("/")}});
    unlink(pageFile_.c_str());
    const int file = open(pageFile_.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    const bool isWritten = file >= 0 && Disk::WriteAll(file, text);
    if (!isWritten)
        Log::Warning(serviceLog,
                     "The service's page can't be opened, because \"{0}\" can't be written: {1}",
                     pageFile_, std::strerror(errno));
    if (file >= 0) close(file);
}

// ---------------------------------------------------------------- requests from games
ServiceAnswer Service::HandleRequest(const ServiceRequest& request) {
    if (!IsForThisMachine(request))
        return {403, "This service only answers to the names 127.0.0.1 and localhost"};
    if (request.path == Handshake::path) return AnswerHandshake(request);
    const bool isFromOwner = IsFromOwner(request);
    if (!isFromOwner && IsCrossSite(request))
        return {403, "This request was sent by a page from elsewhere"};
    if (!isFromOwner && (request.path == "/" || request.path == "/do"))
        return {403,
                "Only the owner of the service can open its page, with the file that Service.Print "
                "shows"};
    const std::lock_guard lock(mutex_);
    Open();  // in case the opening thread hasn't done it yet
    if (request.path == "/") return ShowPage(request);
    if (request.path == "/do") return RunAction(request);
    if (request.path.starts_with("/page/") && !request.path.ends_with(".html"))
        return ServeFile(fileRoots.content + "/Pages", request.path.substr(6));
    if (isAway_) return {.ending = ServiceAnswer::Nothing};
    if (request.path == "/here") return {};  // sent to check whether the service can be reached
    return AnswerGame(request);
}

ServiceAnswer Service::AnswerGame(const ServiceRequest& request) {
    const std::string fault = faults_.TakeFault(request.path);
    const std::optional<int> number = ReadNumber<int>(fault);
    int code = 0;
    ServiceAnswer answer =
        number ? SimulateRefusal(request, *number, code) : Dispatch(request, code);
    // Only counts unknown paths while Service.Answer sets their code, because callers could make up
    // any number of them.
    if (number || (code != 404 && code != ReturnCode::DevelopmentNotImplemented)) {
        RequestStats& asked = requestStats_[request.path];
        ++asked.count;
        asked.lastCode = code;
    }
    if (fault == "odd") answer.text = Faults::Distort(answer.text);
    if (fault == "cut") answer.ending = ServiceAnswer::Half;
    if (fault == "lost") answer.ending = ServiceAnswer::Nothing;
    answer.gameDelay += answerDelay_;
    return answer;
}

// Answers as if the request had been refused, without doing anything.
ServiceAnswer Service::SimulateRefusal(const ServiceRequest& request, int number, int& code) {
    code = number;
    if (number >= 100) return {number, ""};
    if (!endpoints_.contains(request.path))
        return {200, Format("{{\"rc\":{0}}}", number), "application/json"};
    return WrapAnswer(Json::Table({{"returnCode", number}, {"errorInfo", "Set by Service.Answer"}}),
                      UidIn(TableIn(request.body)));
}

ServiceAnswer Service::Dispatch(const ServiceRequest& request, int& code) {
    const auto endpoint = endpoints_.find(request.path);
    if (endpoint != endpoints_.end() && request.method == "POST")
        return AnswerEndpoint(endpoint->second, request, code);
    const auto path = std::ranges::find_if(paths_, [&](const PathRow& row) {
        return row.method == request.method &&
               (row.path == request.path ||
                (row.method != "POST" && request.path.starts_with(row.path + "/")));
    });
    if (path == paths_.end()) return AnswerUnknownPath(request, code);
    const ServiceAnswer answer =
        path->isForOwner && !IsFromOwner(request)
            ? ServiceAnswer{403, "Only the owner of the service can read this"}
            : AnswerPath(*path, request);
    code = CodeOf(answer);
    return answer;
}

// Unknown endpoints get a return code, not a status: the game would take a status of 400 or more
// for a lost connection.
ServiceAnswer Service::AnswerUnknownPath(const ServiceRequest& request, int& code) {
    const bool isEndpoint = TableIn(request.body).Find("nonceValue");
    code = isEndpoint ? ReturnCode::DevelopmentNotImplemented : 404;
    if (!isEndpoint) return {code, "There is nothing at this address"};
    return WrapAnswer(
        Json::Table({{"returnCode", code}, {"errorInfo", "No subject answers " + request.path}}),
        "");
}

ServiceAnswer Service::AnswerEndpoint(const EndpointRow& row, const ServiceRequest& request,
                                      int& code) {
    const Json body = TableIn(request.body);
    const std::optional<Refusal> refusal = Check(row.mode, request, body);
    std::string install;
    Json answer =
        refusal ? Json::Table({{"returnCode", refusal->returnCode}, {"errorInfo", refusal->reason}})
                : RunEndpoint(row, body, install);
    code = int(answer.Find("returnCode")->Integer());
    const bool isKnown = row.mode != AuthenticationMode::None &&
                         (!refusal || code == ReturnCode::AuthenticationFailedInvalidNonce);
    ServiceAnswer sent = WrapAnswer(std::move(answer), isKnown ? UidIn(body) : "");
    if (!install.empty()) sent.headers.emplace_back("x-korvane-install-id", install);
    return sent;
}

// If the lookup fails, this must not report a wrong signature, because the game would then sign the
// player out.
std::optional<Refusal> Service::Check(AuthenticationMode mode, const ServiceRequest& request,
                                      const Json& body) {
    if (mode != AuthenticationMode::User) return callers_.Check(mode, request, body, data_);
    std::optional<Refusal> refusal;
    try {
        data_.InTransaction([&] {
            refusal = callers_.Check(mode, request, body, data_);
            return true;
        });
    } catch (const std::exception& error) {
        LogFailure(error.what());
        refusal = {ReturnCode::UnexpectedError, "The service couldn't look up the user"};
    }
    return refusal;
}

Json Service::RunEndpoint(const EndpointRow& row, const Json& body, std::string& install) {
    Json answer;
    try {
        Caller caller{"", "", "", DateHelper::UnixNow(), body, data_};
        if (row.mode != AuthenticationMode::None) {
            // A transaction of its own, so that a new device is stored even if its request is
            // refused.
            data_.InTransaction([&] {
                install = Callers::Recognise(UidIn(body), InstallIn(body), caller);
                return true;
            });
        }
        data_.InTransaction([&] {
            answer = row.answer(caller);
            return answer.Find("returnCode")->Integer() >= ReturnCode::NoError;
        });
        PurgeDeletedUsers();
    } catch (const std::exception& error) {
        LogFailure(error.what());
        answer = Json::Table({{"returnCode", ReturnCode::UnexpectedError},
                              {"errorInfo", "The service couldn't do it"}});
    }
    return answer;
}

// An error here is only logged, because the player's rows are already deleted.
void Service::PurgeDeletedUsers() try {
    if (std::exchange(wasUserDeleted_, false)) data_.PurgeDeletedData();
} catch (const std::exception& error) {
    LogFailure(error.what());
}

ServiceAnswer Service::WrapAnswer(Json answer, const std::string& uid) {
    answer.Set("time", DateHelper::UnixNow());
    if (!uid.empty())
        answer.Set("nonce", JsonSerializer::ObjectToHashtable(callers_.NextNonce(uid)));
    return {200, JsonSerializer::Encode(answer), "application/json"};
}

ServiceAnswer Service::AnswerPath(const PathRow& row, const ServiceRequest& request) {
    ServiceAnswer answer;
    try {
        if (row.method == "GET") return row.handler(request, data_);
        data_.InTransaction([&] {
            answer = row.handler(request, data_);
            return answer.status < 400;
        });
    } catch (const std::exception& error) {
        LogFailure(error.what());
        answer = {500, "The service couldn't do it"};
    }
    return answer;
}

// Logs the same error only once in a row, because a full disk stays full for a while.
void Service::LogFailure(const std::string& why) {
    if (std::exchange(lastFailure_, why) != why)
        Log::Warning(serviceLog, "The service can't answer: {0}", why);
}
