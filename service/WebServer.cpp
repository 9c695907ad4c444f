#include "WebServer.h"

#include "foundation/files/file_system.h"
#include "foundation/files/gzip.h"
#include "foundation/text/links.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <list>
#include <microhttpd.h>
#include <mutex>
#include <poll.h>
#include <thread>
#include <unistd.h>

using Fields = std::vector<std::pair<std::string, std::string>>;
using Clock = std::chrono::steady_clock;

namespace {
constexpr std::chrono::seconds readTimeout{5};   // for the rest of a head, or more of a body
constexpr std::chrono::seconds idleTimeout{60};  // before an idle connection is closed
constexpr std::size_t maxConnections = 64;
constexpr std::size_t maxFormSize = 1 << 16;  // because the fields take many times as much memory

std::string FieldNamed(const Fields& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &Fields::value_type::first);
    return found == fields.end() ? "" : found->second;
}
}  // namespace

std::string ServiceRequest::Header(std::string_view name) const {
    return FieldNamed(headers, name);
}
std::string ServiceRequest::Field(std::string_view name) const { return FieldNamed(form, name); }

ServiceAnswer ServeFile(const std::string& folder, std::string_view path) {
    constexpr std::pair<std::string_view, const char*> types[] = {
        {".html", "text/html; charset=utf-8"},
        {".css", "text/css"},
        {".js", "text/javascript"},
        {".json", "application/json"},
        {".svg", "image/svg+xml"},
        {".png", "image/png"},
        {".jpg", "image/jpeg"},
        {".txt", "text/plain; charset=utf-8"}};
    const bool leadsAway = path.find("..") != path.npos || path.find('\0') != path.npos;
    auto bytes = leadsAway ? std::unexpected(std::string())
                           : FileSystem::ReadAllBytes(folder + "/" + std::string(path));
    if (!bytes) return {404, "There is no such file"};
    const auto* const type =
        std::ranges::find_if(types, [&](const auto& one) { return path.ends_with(one.first); });
    return {200, std::move(*bytes),
            type == std::end(types) ? "application/octet-stream" : type->second};
}

// ---------------------------------------------------------------- requests
namespace {
// A request, from its first line until its answer has been sent.
struct Exchange {
    ServiceRequest request = {};
    std::size_t longest = 0;  // of the body
    bool isTooLong = false;
    bool isRefused = false;  // before its body was read
};

// Adds the fields of a text such as "a=1&b=x+y".
void AddFields(std::string_view text, Fields& form) {
    const auto decode = [](std::string_view part) {
        std::string decoded(part);
        std::ranges::replace(decoded, '+', ' ');
        return PercentDecode(decoded);
    };
    for (const std::string_view field : SplitWords(text, '&')) {
        const std::size_t sign = std::min(field.find('='), field.size());
        form.emplace_back(decode(field.substr(0, sign)),
                          decode(field.substr(std::min(sign + 1, field.size()))));
    }
}

// Adds the fields of a form that contains files. Returns false if the form is broken.
bool AddParts(MHD_Connection* connection, std::string_view body, Fields& form) {
    const auto add = [](void* fields, MHD_ValueKind, const char* name, const char*, const char*,
                        const char*, const char* bytes, std::uint64_t offset, std::size_t length) {
        Fields& form = *static_cast<Fields*>(fields);
        if (offset == 0) form.emplace_back(name ? name : "", "");
        form.back().second.append(bytes, length);
        return MHD_YES;
    };
    const std::size_t before = form.size();
    MHD_PostProcessor* const parser =
        MHD_create_post_processor(connection, maxFormSize, add, &form);
    if (!parser) return false;
    const bool isRead = MHD_post_process(parser, body.data(), body.size()) == MHD_YES;
    return MHD_destroy_post_processor(parser) == MHD_YES && isRead && form.size() > before;
}

// Unpacks the body, and reads the form in it. Returns the status 200, or why the body is refused.
int ReadBody(MHD_Connection* connection, Exchange& exchange) {
    ServiceRequest& request = exchange.request;
    if (exchange.isTooLong) return 413;
    if (!request.body.empty() && request.Header("content-encoding") == "gzip") {
        auto unpacked = Decompress(request.body, exchange.longest);
        if (!unpacked) return unpacked.error().starts_with(tooLongError) ? 413 : 400;
        request.body = std::move(*unpacked);
    }
    const std::string type = request.Header("content-type");
    if (type.starts_with("multipart/form-data"))
        return AddParts(connection, std::exchange(request.body, ""), request.form) ? 200 : 400;
    if (!type.starts_with("application/x-www-form-urlencoded")) return 200;
    if (request.body.size() > maxFormSize) return 413;
    AddFields(request.body, request.form);
    return 200;
}

// ---------------------------------------------------------------- answers
void AddHeader(MHD_Response& response, const std::string& name, const std::string& value) {
    MHD_add_response_header(&response, name.c_str(), value.c_str());
}

// Provides half of the text, then breaks off the connection.
ssize_t ReadHalf(void* text, std::uint64_t at, char* bytes, std::size_t length) {
    const std::string& whole = *static_cast<const std::string*>(text);
    const std::size_t left = whole.size() / 2 - std::size_t(at);
    if (left == 0) return MHD_CONTENT_READER_END_WITH_ERROR;
    return ssize_t(whole.copy(bytes, std::min(left, length), std::size_t(at)));
}

// The library deletes the text after sending it.
MHD_Response* MakeResponse(std::string text, bool isHalf) {
    auto* const sent = new std::string(std::move(text));
    const auto release = [](void* text) { delete static_cast<std::string*>(text); };
    return isHalf
               ? MHD_create_response_from_callback(sent->size(), 1 << 14, &ReadHalf, sent, release)
               : MHD_create_response_from_buffer_with_free_callback_cls(sent->size(), sent->data(),
                                                                        release, sent);
}

// Returns MHD_NO to close the connection without an answer.
MHD_Result Send(MHD_Connection* connection, ServiceAnswer answer) {
    const bool isHalf = answer.ending == ServiceAnswer::Half;
    // Without a text, the client wouldn't notice that it gets only half of the answer.
    if (answer.ending == ServiceAnswer::Nothing || (isHalf && answer.text.empty())) return MHD_NO;
    MHD_Response* const response = MakeResponse(std::move(answer.text), isHalf);
    if (!response) return MHD_NO;
    if (answer.ending != ServiceAnswer::Whole) AddHeader(*response, "Connection", "close");
    AddHeader(*response, "Content-Type", answer.type);
    // Otherwise another web site could show this page in a frame, and trick its visitors into
    // clicking on it.
    AddHeader(*response, "Content-Security-Policy", "frame-ancestors 'none'");
    for (const auto& [name, value] : answer.headers) AddHeader(*response, name, value);
    if (answer.gameDelay > 0) AddHeader(*response, "x-held-back", std::to_string(answer.gameDelay));
    const MHD_Result result = MHD_queue_response(connection, unsigned(answer.status), response);
    MHD_destroy_response(response);
    return result;
}

// ---------------------------------------------------------------- connections
// Pass getsockname for the port on this side, and getpeername for the client's.
int PortOf(int socket, decltype(getsockname)& getName) {
    sockaddr_in place{};
    socklen_t length = sizeof place;
    getName(socket, reinterpret_cast<sockaddr*>(&place), &length);
    return ntohs(place.sin_port);
}

// An open connection, which is closed if its client is silent for too long.
struct Connection {
    explicit Connection(int connected)
        : other{.port = PortOf(connected, getsockname),
                .otherPort = PortOf(connected, getpeername)},
          socket(connected) {}

    void CloseAfter(std::chrono::seconds time) { closesAt = Clock::now() + time; }
    void KeepOpen() { closesAt = Clock::time_point::max(); }

    ServiceConnection other;
    const int socket;
    std::atomic<Clock::time_point> closesAt = Clock::now() + idleTimeout;
};

Connection& ContextOf(MHD_Connection* connection) {
    return *static_cast<Connection*>(
        MHD_get_connection_info(connection, MHD_CONNECTION_INFO_SOCKET_CONTEXT)->socket_context);
}

// Ends the answer and drops what the client is still sending. If the connection were closed before,
// the client might lose the answer.
void Drain(int socket) {
    shutdown(socket, SHUT_WR);
    pollfd one{socket, POLLIN, 0};
    char bytes[1 << 14];
    while (poll(&one, 1, -1) > 0 && recv(socket, bytes, sizeof bytes, 0) > 0) continue;
}

// Returns -1 if the port is taken. Doesn't set SO_REUSEPORT: two services could otherwise share a
// port, and each would get some of the requests. The queue is short, because games wait behind all
// connections in it, even behind closed ones.
int Listen(int port) {
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const int yes = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    const sockaddr_in place{.sin_family = AF_INET,
                            .sin_port = htons(std::uint16_t(port)),
                            .sin_addr = {htonl(INADDR_LOOPBACK)}};
    if (bind(listener, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0 &&
        listen(listener, maxConnections) == 0)
        return listener;
    close(listener);
    return -1;
}
}  // namespace

// ---------------------------------------------------------------- the server
// The library calls the static functions, and starts a thread for each connection, so that idle
// ones don't block the others.
struct WebServer::Parts {
    static MHD_Result MayConnect(void* self, const sockaddr*, socklen_t);
    static void TrackConnection(void* self, MHD_Connection* connection, void** context,
                                MHD_ConnectionNotificationCode what);
    static void* BeginRequest(void* self, const char* address, MHD_Connection* connection);
    static MHD_Result ContinueRequest(void* self, MHD_Connection* connection, const char*,
                                      const char* method, const char*, const char* bytes,
                                      std::size_t* length, void** exchange);
    static void EndRequest(void* self, MHD_Connection* connection, void** exchange,
                           MHD_RequestTerminationCode);

    MHD_Result ReadHead(MHD_Connection* connection, const char* method, Exchange& exchange) const;
    MHD_Result Answer(MHD_Connection* connection, Exchange& exchange) const;

    void CloseTimedOut(const std::stop_token& stop);

    const Handler handler;
    const AllowsLongBody allowsLongBody;
    MHD_Daemon* daemon = nullptr;
    std::mutex mutex;
    std::list<Connection> open;
    std::jthread watch;
};

MHD_Result WebServer::Parts::MayConnect(void* self, const sockaddr*, socklen_t) {
    Parts& server = *static_cast<Parts*>(self);
    const std::lock_guard lock(server.mutex);
    return server.open.size() < maxConnections ? MHD_YES : MHD_NO;
}

void WebServer::Parts::TrackConnection(void* self, MHD_Connection* connection, void** context,
                                       MHD_ConnectionNotificationCode what) {
    Parts& server = *static_cast<Parts*>(self);
    const std::lock_guard lock(server.mutex);
    if (what == MHD_CONNECTION_NOTIFY_STARTED)
        *context = &server.open.emplace_back(
            MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd);
    else
        server.open.remove_if([context](const Connection& one) { return &one == *context; });
}

// The library can't do this: version 1.0 ignores MHD_CONNECTION_OPTION_TIMEOUT if each connection
// has a thread.
void WebServer::Parts::CloseTimedOut(const std::stop_token& stop) {
    std::condition_variable_any wake;
    std::unique_lock lock(mutex);
    while (!stop.stop_requested()) {
        for (const Connection& one : open)
            if (Clock::now() > one.closesAt.load()) shutdown(one.socket, SHUT_RDWR);
        wake.wait_for(lock, stop, std::chrono::seconds(1), [] { return false; });
    }
}

// Called after the first line, with the address as it was sent.
void* WebServer::Parts::BeginRequest(void*, const char* address, MHD_Connection* connection) {
    ContextOf(connection).CloseAfter(readTimeout);
    const std::string_view whole = address;
    const std::size_t end = std::min(whole.find('?'), whole.size());
    auto* const exchange = new Exchange;
    exchange->request.path = PercentDecode(whole.substr(0, end));
    AddFields(whole.substr(std::min(end + 1, whole.size())), exchange->request.form);
    return exchange;
}

// Called after the head, then for each part of the body, and at last without one.
MHD_Result WebServer::Parts::ContinueRequest(void* self, MHD_Connection* connection, const char*,
                                             const char* method, const char*, const char* bytes,
                                             std::size_t* length, void** exchange) try {
    const Parts& server = *static_cast<Parts*>(self);
    Exchange& current = *static_cast<Exchange*>(*exchange);
    std::string& body = current.request.body;
    if (!current.isTooLong) ContextOf(connection).CloseAfter(readTimeout);
    if (current.request.method.empty()) return server.ReadHead(connection, method, current);
    if (*length == 0) return server.Answer(connection, current);
    // Drops the rest of a body that's too long. The library can't send the answer before its end.
    current.isTooLong |= body.size() + *length > current.longest;
    if (!current.isTooLong) body.append(bytes, *length);
    *length = 0;
    return MHD_YES;
} catch (const std::exception&) {  // there is too little memory
    return MHD_NO;
}

void WebServer::Parts::EndRequest(void*, MHD_Connection* connection, void** exchange,
                                  MHD_RequestTerminationCode) {
    const std::unique_ptr<Exchange> ended(static_cast<Exchange*>(*exchange));
    Connection& current = ContextOf(connection);
    if (ended->isRefused) Drain(current.socket);
    current.CloseAfter(idleTimeout);
}

MHD_Result WebServer::Parts::ReadHead(MHD_Connection* connection, const char* method,
                                      Exchange& exchange) const {
    ServiceRequest& request = exchange.request;
    request.method = method;
    request.connection = &ContextOf(connection).other;
    const auto add = [](void* headers, MHD_ValueKind, const char* name, const char* value) {
        static_cast<Fields*>(headers)->emplace_back(ToLower(name), value ? value : "");
        return MHD_YES;
    };
    MHD_get_connection_values(connection, MHD_HEADER_KIND, add, &request.headers);
    exchange.longest = allowsLongBody(request) ? maxLongBodySize : maxBodySize;
    constexpr std::string_view known[] = {"GET", "HEAD", "POST", "PUT"};
    const bool isKnown = std::ranges::count(known, request.method);
    const std::string announced = request.Header("content-length");
    exchange.isRefused =
        !isKnown || std::strtoull(announced.c_str(), nullptr, 10) > exchange.longest;
    if (!exchange.isRefused) return MHD_YES;
    return Send(connection, {.status = isKnown ? 413 : 405, .ending = ServiceAnswer::Last});
}

MHD_Result WebServer::Parts::Answer(MHD_Connection* connection, Exchange& exchange) const {
    ContextOf(connection).KeepOpen();  // the handler may take any time, and so may the client
    ServiceAnswer answer{.status = ReadBody(connection, exchange)};
    try {
        if (answer.status == 200) answer = handler(exchange.request);
    } catch (...) {
        answer = {.status = 500};
    }
    return Send(connection, std::move(answer));
}

WebServer::WebServer(Handler handler, AllowsLongBody mayBeLong)
    : parts_(new Parts{.handler = std::move(handler), .allowsLongBody = std::move(mayBeLong)}) {}

WebServer::~WebServer() {
    if (parts_->daemon) MHD_stop_daemon(parts_->daemon);
}

std::string WebServer::Start(int port) {
    const int listener = Listen(port);
    if (listener < 0) return "";
    port = PortOf(listener, getsockname);
    Parts* const self = parts_.get();
    self->daemon =
        MHD_start_daemon(MHD_USE_POLL_INTERNAL_THREAD | MHD_USE_THREAD_PER_CONNECTION | MHD_USE_ITC,
                         0, &Parts::MayConnect, self, &Parts::ContinueRequest, self,  //
                         MHD_OPTION_LISTEN_SOCKET, listener,                          //
                         MHD_OPTION_STRICT_FOR_CLIENT, -1,  // accepts requests without "Host"
                         MHD_OPTION_NOTIFY_CONNECTION, &Parts::TrackConnection, self,  //
                         MHD_OPTION_URI_LOG_CALLBACK, &Parts::BeginRequest, self,      //
                         MHD_OPTION_NOTIFY_COMPLETED, &Parts::EndRequest, self,        //
                         MHD_OPTION_END);
    if (!self->daemon) return "";
    self->watch = std::jthread([self](const std::stop_token& stop) { self->CloseTimedOut(stop); });
    return "http://127.0.0.1:" + std::to_string(port);
}
