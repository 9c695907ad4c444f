#include "service/Service.h"

#include "cloud/requests/RequestSignature.h"
#include "diagnostics/crash/RequestBody.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/blocking_call.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_request.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_text.h"
#include "foundation/text/strings.h"
#include "foundation/time/test_day.h"
#include "liveops/outreach/attribution/ServedAttribution.h"
#include "service/Page.h"
#include "service/Sqlite.h"

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <thread>

namespace {
struct Greeting {
    std::string Text;
    std::optional<std::vector<std::string>> Words;
    void Members(MemberList& m) {
        m("text", Text);
        m("words", Words);
    }
};
constexpr Endpoint<Greeting, Greeting> greet{"/game/v1/greet", AuthenticationMode::Device};

// Stores each greeting before refusing some, to test that a refusal undoes the change.
void AddGreetings(Subject& subject) {
    subject.CreateTable("greetings", "device TEXT, text TEXT, sent INT");
    subject.AddEndpoint(greet, [](const Caller& caller, const Greeting& asked) -> Reply<Greeting> {
        caller.data.Execute("INSERT INTO greetings VALUES (?, ?, ?)", caller.device, asked.Text,
                            caller.now);
        if (asked.Text == "rude") return Refusal{ReturnCode::ValidationError, "Not like that"};
        if (asked.Text == "fatal") throw std::runtime_error("broken");
        return Greeting{"Hello, " + asked.Text, {{"a", "b"}}};
    });
    subject.Post("/collect", [](const ServiceRequest& asked, Database& data) {
        data.Execute("INSERT INTO greetings VALUES ('', ?, 0)", asked.body);
        return ServiceAnswer{200, R"({"rc":0})", "application/json"};
    });
    subject.Count("greetings", [](Database& data) {
        return data.Query("SELECT count(*) FROM greetings")[0][0].Integer();
    });
    subject.Action(
        "Wave", "Waves", {{"how"}, {"words"}},
        [](const Caller& player, std::string how, std::optional<RestOfLine> words) -> Outcome {
            if (how == "never") return std::unexpected("No");
            return (player.device.empty() ? "nobody" : "somebody") +
                   (" " + how + " " + words.value_or(RestOfLine()).text);
        });
    subject.ShowOnPage([](Page& page, Database& data) {
        page.Title("Greetings");
        for (const Row& row : data.Query("SELECT text FROM greetings")) page.Text(row[0].Text());
        page.Action("Wave", {"often"});
    });
}

struct ServiceTest : testing::Test {
    ServiceTest() {
        fileRoots.data = folder.path;
        fileRoots.configuration = folder.path;
        EXPECT_TRUE(FileSystem::WriteAllBytes(
            folder / "secrets.json",
            R"({"SHARED_GAME_SECRET": "oddly", "HMAC_SIGNATURE_SECRET": "s"})"));
        Restart();
    }
    ~ServiceTest() override {
        service.reset();
        WebRequest::CancelAll();
    }

    void Restart() {
        service.reset();
        service = std::make_unique<Service>(
            std::vector<Service::AddSubject>{AddGreetings, Service::AllSubjects()[0]});
        Begin();
    }

    void HaveAllSubjects() {
        service.reset();
        service = std::make_unique<Service>();
        Begin();
    }

    void Begin() {
        address = service->Start();
        port = address.substr(address.rfind(':') + 1);
        Handshake::RequireHandshake(address, "oddly");
    }

    static WebAnswer Send(WebCall call) {
        const WebRequest request(std::move(call));
        while (!request.IsDone()) std::this_thread::yield();
        return request.Answer();
    }
    WebAnswer Ask(WebCall call) const {
        call.url.insert(0, address);
        return Send(std::move(call));
    }
    // Handshakes are only required for 127.0.0.1, so this request is sent without one.
    WebAnswer AskAsStranger(WebCall call) const {
        call.url.insert(0, "http://localhost:" + port);
        return Send(std::move(call));
    }

    // Signed like a request of the game, with the nonce from the latest answer.
    WebAnswer Send(std::string_view path, const Json& parameters) {
        Json body = parameters;
        body.Set("nonceSession", nonce.Session);
        body.Set("nonceValue", nonce.Value);
        body.Set("context", Json::Table({{"deviceUid", uid}, {"installId", "first"}}));
        const std::string text = JsonSerializer::Encode(body);
        const RequestSignature signature{uid, "oddly", nonce.Value};
        return Ask({.url = std::string(path),
                    .body = text,
                    .headers = {{RequestSignature::header, signature.Calculate(path, text)}}});
    }
    CloudResponseObject Greet(const std::string& text) {
        last = Send(greet.path, JsonSerializer::ObjectToHashtable(Greeting{text, {}}));
        auto answer = JsonSerializer::Decode<CloudResponseObject>(last.body);
        if (!answer) return {};
        if (answer->Nonce) nonce = *answer->Nonce;
        return std::move(*answer);
    }

    std::string Do(std::string_view action, std::string_view words = "") const {
        std::string form = "player=" + uid + "&action=";
        for (const char c : std::string(action) + "&words=" + std::string(words))
            form += c == ' ' ? "+" : c == '"' ? "%22" : std::string(1, c);
        return Ask({.url = "/do",
                    .body = form,
                    .headers = {{"Content-Type", "application/x-www-form-urlencoded"}}})
            .body;
    }
    int Greetings() const {
        const std::string told = Do("Print");
        return std::atoi(told.substr(told.find("greetings ") + 10).c_str());
    }

    const TestDay day;
    const TemporaryFolder folder;
    std::unique_ptr<Service> service;
    std::string address, port, uid = "abcde";
    CloudResponseObject::NonceData nonce;
    WebAnswer last;
};

// While this exists, files can't grow, as on a full disk.
struct FullDisk {
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit none{1, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }
    rlimit before{};
};
}  // namespace

TEST_F(ServiceTest, AcceptsOnlySignedRequestsWithAValidNonce) {
    EXPECT_EQ(Greet("a").ReturnCode, ReturnCode::AuthenticationFailedInvalidNonce);
    const auto first = nonce;
    const CloudResponseObject answer = Greet("you");
    EXPECT_EQ(answer.ReturnCode, 0);
    EXPECT_GT(answer.ServerTime, 1'700'000'000);
    EXPECT_EQ(JsonSerializer::Decode<Greeting>(last.body)->Text, "Hello, you");
    EXPECT_EQ(
        std::ranges::count(last.headers, WebHeaders::value_type("x-korvane-install-id", "first")),
        1)
        << "the device keeps its install id";

    for (int i = 0; i < 3; ++i) {
        nonce = first;
        EXPECT_EQ(Greet("again").ReturnCode, 0) << "several requests may be under way at once";
    }
    nonce.Value += "x";
    EXPECT_EQ(Greet("old").ReturnCode, ReturnCode::AuthenticationFailedInvalidNonce);
    EXPECT_EQ(Greet("new").ReturnCode, 0) << "the refusal contained a new nonce";
    EXPECT_EQ(Greetings(), 5);

    const std::string path(greet.path);
    const char* const body = R"({"context":{"deviceUid":"abcde"},"text":"unsigned"})";
    for (const WebHeaders& headers : {WebHeaders(), WebHeaders{{"x-cloud-signature", "ab"}}}) {
        const WebAnswer refused = Ask({.url = path, .body = body, .headers = headers});
        EXPECT_EQ(refused.status, 200) << "otherwise the game wouldn't read it";
        EXPECT_EQ(JsonSerializer::Decode<CloudResponseObject>(refused.body)->ReturnCode, -10);
    }
    EXPECT_NE(Ask({.url = path, .body = std::string(100'000'000, 'x')}).status, 200);
    EXPECT_EQ(Greetings(), 5);
}

TEST_F(ServiceTest, RefusedRequestsChangeNothing) {
    Greet("hello");
    for (const char* text : {"rude", "fatal"}) EXPECT_LT(Greet(text).ReturnCode, 0) << text;
    EXPECT_EQ(Greetings(), 0);
    const WebAnswer nobody = Send("/game/v1/nobody", Json::Table({}));
    EXPECT_EQ(JsonSerializer::Decode<CloudResponseObject>(nobody.body)->ReturnCode, -1000);
    Greet("you");
    EXPECT_EQ(Greetings(), 1);
}

TEST_F(ServiceTest, KeepsDataAfterARestartAndReplacesADamagedFile) {
    Greet("hello");
    Greet("you");
    Restart();
    EXPECT_EQ(Greetings(), 1);
    EXPECT_EQ(Greet("who").ReturnCode, ReturnCode::AuthenticationFailedInvalidNonce);
    EXPECT_EQ(Greet("who").ReturnCode, 0);

    service.reset();
    for (const char* part : {"service.db", "service.db-wal"})
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / part, std::string(20'000, 'x')));
    RecordedLog log;
    Restart();
    Greet("hello");
    EXPECT_EQ(Greet("you").ReturnCode, 0) << "unknown devices are created again";
    EXPECT_EQ(Greetings(), 1);
    EXPECT_TRUE(FileSystem::FileExists(folder / "service.db.damaged"));
    const std::string said = log.Take();
    EXPECT_EQ(Split(said, '\n').size(), 2u) << said;
}

// As if a backup or a synchronised folder had brought only one of the two files.
TEST(Database, LogOfAnotherStateOnlyCostsTheLog) {
    const TemporaryFolder folder;
    const std::string log = folder / "data.db-wal", old = folder / "old";
    const auto count = [&](std::string_view change) {
        Sqlite data(folder / "data.db");
        data.AddTable("letters", "text TEXT");
        data.AddTable("names", "name TEXT PRIMARY KEY, calls INT");
        data.InTransaction([&] { return data.Execute(change), true; });
        return data.Query("SELECT COUNT(*) FROM letters")[0][0].Integer();
    };
    const char* const add =
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n LIMIT 1000) "
        "INSERT INTO letters SELECT hex(zeroblob(200)) FROM n";
    EXPECT_EQ(count(add), 1000);
    EXPECT_EQ(count(add), 2000);
    std::filesystem::copy_file(log, old);
    EXPECT_EQ(count("DELETE FROM letters"), 0);
    EXPECT_EQ(count(add), 1000);
    EXPECT_EQ(count("DELETE FROM letters WHERE rowid = 1"), 999);
    std::filesystem::rename(old, log);
    EXPECT_EQ(count("DELETE FROM letters WHERE rowid = 2"), 999) << "the log had the other one";

    // This log has the page with the names, but not the one with their index.
    count("INSERT INTO names VALUES ('Ada', 1)");
    count("UPDATE names SET calls = 2");
    std::filesystem::copy_file(log, old);
    count("INSERT INTO names VALUES ('Ben', 1)");
    count("UPDATE names SET calls = 3");
    std::filesystem::rename(old, log);
    EXPECT_EQ(count("INSERT INTO names VALUES ('Ben', 1) ON CONFLICT DO UPDATE SET calls = 4"),
              999);

    std::string bytes = *FileSystem::ReadAllBytes(folder / "data.db");
    bytes[39] ^= 1;  // the number of unused pages, which does no harm
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "data.db", bytes));
    EXPECT_EQ(count("DELETE FROM letters WHERE rowid = 3"), 998) << "the log still counts";
}

TEST(Database, AReadErrorThatPassesCostsNothing) {
    const TemporaryFolder folder;
    Sqlite data(folder / "data.db");
    data.AddTable("letters", "text TEXT");
    int attempts = 0;
    for (int i = 0; i < 2; ++i)
        data.InTransaction([&] {
            data.Execute("INSERT INTO letters VALUES ('Ahoy')");
            if (++attempts == 2) throw DamagedDatabaseError("what SQLite reports then");
            return true;
        });
    EXPECT_EQ(data.Query("SELECT COUNT(*) FROM letters")[0][0].Integer(), 2);
}

// A newer service finds the database of an older one.
TEST(Database, MissingColumnsAreAddedToTables) {
    const TemporaryFolder folder;
    const auto open = [&](std::string_view columns, std::string_view change) {
        Sqlite data(folder / "data.db");
        data.AddTable("letters", columns);
        data.InTransaction([&] { return data.Execute(change), true; });
        std::string all;
        for (const Row& row : data.Query("SELECT * FROM letters"))
            for (const Json& cell : row) all += cell.AsText() + " ";
        return all;
    };
    EXPECT_EQ(
        open("id TEXT, team TEXT, PRIMARY KEY (id, team)", "INSERT INTO letters VALUES ('a', 'b')"),
        "a b ");
    const char* const newer =
        "id TEXT, team TEXT, sent INT DEFAULT 7, state TEXT DEFAULT '', PRIMARY KEY (id, team)";
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(open(newer, "UPDATE letters SET state = 'read'"), "a b 7 read ");
}

TEST(Database, PurgeRemovesDeletedDataFromTheFiles) {
    const TemporaryFolder folder;
    Sqlite data(folder / "service.db");
    data.AddTable("notes", "text TEXT");
    Database& rows = data;
    data.InTransaction([&] {
        for (const char* const text : {"I live at quay 5", "Ahoy"})
            rows.Execute("INSERT INTO notes VALUES (?)", text);
        return true;
    });
    rows.Execute("DELETE FROM notes WHERE text LIKE '%quay%'");
    {
        const FullDisk full;
        EXPECT_THROW(data.PurgeDeletedData(), DatabaseError);
        EXPECT_FALSE(FileSystem::FileExists(folder / "service.db.new"))
            << "no incomplete copy may be left";
    }
    data.PurgeDeletedData();
    EXPECT_EQ(rows.Query("SELECT rowid FROM notes WHERE text = 'Ahoy'").at(0)[0].Integer(), 2)
        << "row ids must stay the same";
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
        EXPECT_FALSE(FileSystem::ReadAllBytes(file.path())->contains("quay")) << file.path();
}

TEST_F(ServiceTest, SimulatesNetworkFailures) {
    Greet("hello");
    const std::string path(greet.path);
    const struct {
        std::string how;
        int status, code;  // status 0: no answer
        bool isDone;
    } cases[] = {
        {"-18", 200, -18, false}, {"500", 500, -1, false}, {"lost", 0, -1, true},
        {"cut", 0, -1, true},     {"odd", 200, 0, true},   {"-11", 200, -11, false},
    };
    int greetings = 0;
    for (const auto& one : cases) {
        for (const std::string& where : {path, std::string("*")}) {
            EXPECT_EQ(Do("Answer", where + " " + one.how + " 1"), "");
            EXPECT_EQ(Greet("you").ReturnCode, one.code) << one.how;
            EXPECT_EQ(last.status, one.status) << one.how;
            EXPECT_EQ(Greetings(), greetings += one.isDone) << one.how;
        }
        EXPECT_EQ(Greet("you").ReturnCode, 0) << "requests work again";
        ++greetings;
    }
    EXPECT_EQ(Do("Answer", "/collect -3"), "");
    EXPECT_EQ(Ask({.url = "/collect", .body = "a"}).body, R"({"rc":-3})");
    EXPECT_EQ(Do("Requests"), "/collect 1 -3\n" + path + " 19 0");

    EXPECT_EQ(Do("Away", "on"), "");
    EXPECT_EQ(Ask({.url = "/collect", .body = "a"}).status, 0);
    EXPECT_EQ(Do("Away", "off"), "");
    EXPECT_EQ(Ask({.url = "/collect", .body = "a"}).status, 200);
}

// The key for a path, from a form on the page.
static std::string KeyFor(const std::string& path, const std::string& page) {
    constexpr std::string_view start = "name=\"owner\" value=\"";
    const std::size_t at = page.find(start, page.find("action=\"" + path)) + start.size();
    return page.substr(at, page.find('"', at) - at);
}

TEST_F(ServiceTest, OnlyItsOwnerCanRunActions) {
    EXPECT_EQ(Do("Wave", "how=\"twice\" with both hands"), "somebody twice with both hands");
    EXPECT_EQ(Do("Wave", "never"), "No");
    EXPECT_EQ(Do("Wave"), "\"how\" is missing");
    Ask({.url = "/collect", .body = "<script>alert('\"')</script>"});

    // A browser only has the key from the file, or from the previous page.
    const auto post = [&](const char* path, const std::string& key, const std::string& more = "") {
        return AskAsStranger({.url = path,
                              .body = "owner=" + key + more,
                              .headers = {{"Content-Type", "application/x-www-form-urlencoded"},
                                          {"Origin", "null"}}});
    };
    const std::string file = FileSystem::ReadAllText(service->PageFile()).value();
    EXPECT_EQ(std::filesystem::status(service->PageFile()).permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    const WebAnswer page = post("/", KeyFor(address + "/", file));
    EXPECT_TRUE(page.body.contains("&lt;script&gt;alert")) << page.body;
    EXPECT_FALSE(page.body.contains("<script>"));
    EXPECT_TRUE(page.body.contains("name=\"arg.how\" placeholder=\"how\" value=\"often\""));

    const std::string wave = "&from=page&action=Wave&arg.how=from+%22far%22";
    const WebAnswer done = post("/do", KeyFor("/do", page.body), wave);
    EXPECT_TRUE(done.body.contains("value=\"nobody from &quot;far&quot; \"")) << done.body;
    EXPECT_TRUE(post("/", KeyFor("/", done.body), "&said=Hello").body.contains(">Hello<"));
    EXPECT_EQ(post("/do", KeyFor("/", done.body), wave).status, 403) << "each key opens one path";
    for (const char* const path : {"/", "/do", "/?owner="})
        EXPECT_EQ(AskAsStranger({.url = path}).status, 403) << path;
    EXPECT_EQ(AskAsStranger({.url = "/do", .body = "action=Print"}).status, 403);
    service.reset();
    EXPECT_FALSE(FileSystem::FileExists(folder / "service.html"));
}

// If another program has taken over a service's port, games only send it a question, and no data.
TEST_F(ServiceTest, HandshakeRejectsStrangers) {
    using Handshake::Side;
    const int own = std::atoi(port.c_str());
    const auto askService = [&](const std::string& question) {
        return SendAndWait({.url = "http://localhost:" + port + "/handshake?question=" + question})
            .body;
    };
    const std::string heardBefore = askService("before");
    int strangersPort = 0;
    std::string heard;
    std::function<ServiceAnswer(const std::string& question)> answer;
    WebServer stranger([&](const ServiceRequest& request) {
        heard += request.path + request.body + " ";
        return answer(request.Field("question"));
    });
    const std::string strangers = stranger.Start();
    strangersPort = std::atoi(strangers.substr(strangers.rfind(':') + 1).c_str());
    Handshake::RequireHandshake(strangers, "oddly");
    const std::string other(32, 'a');
    const std::pair<const char*, std::function<ServiceAnswer(const std::string&)>> cases[] = {
        {"knows nothing of it", [](const auto&) { return ServiceAnswer{404}; }},
        {"agrees to everything",
         [](const auto&) { return ServiceAnswer{.text = std::string(96, '0')}; }},
        {"has other secrets",
         [&](const auto& question) {
             return ServiceAnswer{
                 .text = Handshake::Answer(Side::Service, strangersPort, question, "odd") + other};
         }},
        {"has heard an answer before",
         [&](const auto&) { return ServiceAnswer{.text = heardBefore}; }},
        {"passes the question on",
         [&](const auto& question) { return ServiceAnswer{.text = askService(question)}; }}};
    for (const auto& [who, says] : cases) {
        answer = says;
        heard.clear();
        const WebAnswer none = Send({.url = strangers + "/do", .body = "my name"});
        EXPECT_EQ(none.status, 0) << who;
        EXPECT_EQ(none.error, Handshake::wrongSecretsError) << who;
        EXPECT_EQ(SendAndWait({.url = strangers + "/ads", .body = "my name"}).status, 0) << who;
        EXPECT_EQ(heard, "/handshake /handshake ") << who;
    }

    // In the other direction, an answer is only valid for one question and one connection.
    for (const std::string& question : {std::string(), heardBefore.substr(64)}) {
        const std::string right = Handshake::Answer(Side::Game, own, question, "oddly");
        EXPECT_EQ(AskAsStranger({.url = "/handshake?answer=" + right}).status, 403);
    }
    EXPECT_EQ(AskAsStranger({.url = "/do", .body = "action=Print"}).status, 403);
    EXPECT_EQ(Ask({.url = "/do", .body = "action=Print"}).status, 400) << "this isn't a form";
}

// Ports are reused, so a new server can have the port of a service that has ended.
TEST_F(ServiceTest, AnotherServerOnItsPortIsNotMistakenForIt) {
    WebServer next([](const ServiceRequest&) { return ServiceAnswer{.text = "next"}; });
    service.reset();
    while (next.Start(std::atoi(port.c_str())).empty()) {  // another program was faster
        Restart();
        service.reset();
    }
    EXPECT_EQ(Send({.url = address}).body, "next");
}

// Another website can make its own host name point to this machine.
TEST_F(ServiceTest, RejectsRequestsForOtherHostNames) {
    Ask({.url = "/collect", .body = "a secret"});
    const std::string port = address.substr(address.rfind(':'));
    for (const char* const path : {"/", "/page/page.css", "/here", "/collect"})
        for (const auto& [host, isKnown] : {std::pair<std::string, bool>{"pier.example", false},
                                            {"127.0.0.1.pier.example", false},
                                            {"localhost", true},
                                            {"127.0.0.1", true}}) {
            const WebAnswer answer = Ask({.url = path, .headers = {{"Host", host + port}}});
            EXPECT_EQ(answer.status != 403, isKnown) << host << path;
            EXPECT_FALSE(!isKnown && answer.body.contains("secret"));
        }
}

TEST_F(ServiceTest, RejectsPostsFromOtherWebsites) {
    for (const auto& [origin, isOwn] : {std::pair{"http://localhost:" + port, true},
                                        {"http://127.0.0.1:1", false},
                                        {"http://pier.example", false},
                                        {"null", false}}) {
        const WebHeaders from{{"Origin", origin}};
        EXPECT_EQ(AskAsStranger({.url = "/collect", .body = "a", .headers = from}).status != 403,
                  isOwn);
        EXPECT_EQ(AskAsStranger({.url = "/here", .headers = from}).status, 200)
            << "the page can't read the answer";
    }
    const WebAnswer page = Ask({.url = "/"});
    EXPECT_TRUE(std::ranges::count(
        page.headers,
        std::pair<std::string, std::string>("content-security-policy", "frame-ancestors 'none'")));
}

TEST_F(ServiceTest, StoresAnswersFromItsWebForms) {
    fileRoots.content = SOURCE_FOLDER "/content";
    HaveAllSubjects();
    const WebHeaders form{{"Content-Type", "application/x-www-form-urlencoded"}};
    const auto send = [&](const char* path, const char* fields) {
        return Ask({.url = path, .body = fields, .headers = form, .isLocal = true}).status;
    };
    EXPECT_EQ(send("/survey-answers", "userID=ada&like=The+goose&wish=+more+tea+"), 303);
    EXPECT_EQ(send("/survey-answers", "userID=ada&like=The+story&wish="), 303);
    EXPECT_EQ(send("/opinions", "stars=4&text=Lovely"), 303);
    EXPECT_EQ(send("/opinions", "stars=6&text=Too+lovely"), 400);
    const std::string game =
        "client_id=game&code_challenge=abc&code_challenge_method=S256&state=s&redirect_uri=";
    const std::string here = game + "http://127.0.0.1:5000/oauth2redirect";
    EXPECT_EQ(send("/signin/choose", (here + "&name=%C3%96zil+%3Cb%3E").c_str()), 303);
    EXPECT_EQ(send("/signin/choose", (game + "http://far.away/oauth2redirect&name=Ada").c_str()),
              400)
        << "codes are only for this machine";

    const std::string page = Ask({.url = "/signin?" + here}).body;
    const std::size_t face = page.find("/signin/face/");
    ASSERT_NE(face, page.npos) << page;
    EXPECT_TRUE(
        Ask({.url = page.substr(face, page.find('"', face) - face)}).body.contains(">Ö</text>"));
    for (const auto& [path, status] : {std::pair{"/legal/tos.html", 200},
                                       {"/store/thanks?language=DE", 200},
                                       {"/legal/signin.html", 404},
                                       {"/page/signin.html", 404}})
        EXPECT_EQ(Ask({.url = path}).status, status) << path;
    const std::string seen = Ask({.url = "/"}).body;
    for (const char* const kept : {"<td>The story<td>1", "<td>4<td>Lovely", "Özil &lt;b&gt;"})
        EXPECT_TRUE(seen.contains(kept)) << kept;
    for (const char* const gone : {"The goose", "more tea", "Too lovely"})
        EXPECT_FALSE(seen.contains(gone)) << gone;
}

TEST_F(ServiceTest, AcceptsLargeBodiesOnlyFromItsOwnGames) {
    HaveAllSubjects();
    const std::string much(2 << 20, ' ');
    EXPECT_EQ(Ask({.url = "/crash-attachments", .body = much}).status, 400);
    EXPECT_EQ(AskAsStranger({.url = "/crash-attachments", .body = much}).status, 413);
    EXPECT_EQ(Ask({.url = "/opinions", .body = much}).status, 413);
    EXPECT_EQ(Ask({.url = "/nowhere", .body = "{}"}).status, 404);
    EXPECT_EQ(Do("Requests"), "/crash-attachments 1 400") << "unknown paths aren't listed";
}

TEST_F(ServiceTest, CrashFilesCanBeOpenedThroughTheirLinks) {
    HaveAllSubjects();
    const auto send = [&](const RequestBody& body, std::string_view secret) {
        return Ask({.url = "/crash-attachments",
                    .body = JsonSerializer::Encode(body),
                    .headers = {{RequestBody::signatureHeader, body.Signature(secret)}}})
            .status;
    };
    const RequestBody good{"tailor", "ab-1.json", R"({"Prefs": "{\"coins\": 5}"})"};
    EXPECT_EQ(send(good, "other"), 403);
    EXPECT_EQ(send({"tailor", "../ab-1.json", "{}"}, "s"), 400);
    EXPECT_EQ(send({"tailor", "ab-1.sh", "{}"}, "s"), 400);
    EXPECT_EQ(Ask({.url = "/crash-attachments", .body = "{"}).status, 400);
    EXPECT_EQ(send(good, "s"), 200);
    const std::string link = "/crashes/tailor/crash-attachments/production/ab-1.json";
    EXPECT_TRUE(Ask({.url = link}).body.contains("\"coins\": 5"));
    EXPECT_EQ(AskAsStranger({.url = link}).status, 403);
    const std::string page = Ask({.url = "/"}).body;
    const std::size_t onPage = page.find("/crashes/ab-1.json?");
    ASSERT_NE(onPage, page.npos);
    const std::string fromPage = page.substr(onPage, page.find('"', onPage) - onPage);
    EXPECT_TRUE(AskAsStranger({.url = fromPage}).body.contains("\"coins\": 5")) << fromPage;
    EXPECT_EQ(Ask({.url = "/crashes/..%2Fsecrets.json"}).status, 404);
}

TEST_F(ServiceTest, CountsEachPurchaseOnce) {
    ASSERT_TRUE(FileSystem::WriteAllBytes(
        folder / "secrets.json",
        R"({"SHARED_GAME_SECRET": "oddly", "ATTRIBRA_API_KEY": "k", "ATTRIBRA_API_SECRET": "s"})"));
    HaveAllSubjects();
    for (const auto& [event, transaction] :
         {std::pair("first", "a"), std::pair("purchase", "a"), std::pair("purchase", "b"),
          std::pair("purchase", "a")}) {
        const InAppPurchaseDTO bought{.TransactionId = transaction};
        const std::string body =
            JsonSerializer::Encode(AttributionMessage{event, ToText({bought}), {}});
        EXPECT_EQ(Ask({.url = "/attribution/event",
                       .body = body,
                       .headers = {{AttributionMessage::keyHeader, "k"},
                                   {AttributionMessage::signatureHeader,
                                    AttributionMessage::Signature("s", body)}}})
                      .status,
                  200);
    }
    EXPECT_EQ(Ask({.url = "/attribution/heard"}).body, "first 1\npurchase 2");
    const TestDay later("2040-01-05 12:00");
    HaveAllSubjects();
    EXPECT_EQ(Ask({.url = "/attribution/heard"}).body, "purchase 2")
        << "notes on what people play are deleted after thirty days";
}

TEST_F(ServiceTest, ServesOnlyFilesThatItsOwnerHasOffered) {
    fileRoots.content = SOURCE_FOLDER "/content";
    HaveAllSubjects();
    const std::string served = folder / "offer/served", secret = folder / "secret";
    for (const std::string& file : {served + "/Announced.json", served + "/new", secret + "/key"})
        ASSERT_TRUE(FileSystem::WriteAllBytes(file, R"({"ContentManifest": "new"})"));
    EXPECT_EQ(AskAsStranger({.url = "/page/..%2Fnames.txt"}).status, 404);
    EXPECT_EQ(Do("Offer", folder / "offer"), "");
    EXPECT_EQ(Ask({.url = "/archives/new"}).status, 200);
    std::filesystem::create_symlink(secret + "/key", served + "/key");
    EXPECT_EQ(Ask({.url = "/archives/key"}).status, 404);
    std::filesystem::remove_all(served);
    std::filesystem::create_directory_symlink(secret, served);
    EXPECT_EQ(Ask({.url = "/archives/key"}).status, 404);
    std::filesystem::create_directories(folder / "storage");
    std::filesystem::create_directory_symlink(secret, folder / "storage/game");
    EXPECT_EQ(Ask({.url = "/storage/game/key"}).status, 404);
    EXPECT_TRUE(Do("Offer", folder / "offer").contains("belongs to another user of this machine"));
}
