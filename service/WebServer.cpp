#include "WebServer.h"

#include "foundation/files/file_system.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <httplib.h>
#include <list>
#include <mutex>
#include <poll.h>
#include <set>
#include <thread>

using Fields = std::vector<std::pair<std::string, std::string>>;

namespace {
constexpr int readTimeoutSeconds = 5;   // to wait for the next part of a request
constexpr int idleTimeoutSeconds = 60;  // before an idle connection is closed
constexpr std::size_t maxConnections = 64;
constexpr std::size_t maxHeadSize = 1 << 18;  // of a request: what comes before its body
constexpr std::size_t maxFormSize = 1 << 16;  // because the fields take many times as much memory

std::string FieldNamed(const Fields& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &Fields::value_type::first);
    return found == fields.end() ? "" : found->second;
}

// One connection. Buffers the whole answer, so that the service can simulate a connection that
// breaks off.
class ConnectionStream final : public httplib::Stream {
public:
    ConnectionStream(int socket, int port) : other{.port = port}, socket_(socket) {
        sockaddr_in place{};
        socklen_t length = sizeof place;
        if (getpeername(socket, reinterpret_cast<sockaddr*>(&place), &length) == 0)
            other.otherPort = ntohs(place.sin_port);
        const timeval longest{.tv_sec = readTimeoutSeconds, .tv_usec = 0};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &longest, sizeof longest);
    }

    bool WaitForMore(int seconds) const {
        if (at_ < received_.size()) return true;
        pollfd one{socket_, POLLIN, 0};
        return poll(&one, 1, seconds * 1000) > 0;
    }

    // Sets how many more bytes to read. If more arrive, the connection is closed.
    void SetReadLimit(std::size_t bytes) { allowed_ = bytes; }

    // False if the connection must be closed.
    bool Send(ServiceAnswer::Ending ending) {
        const std::size_t length = ending == ServiceAnswer::Nothing ? 0
                                   : ending == ServiceAnswer::Half  ? answer_.size() / 2
                                                                    : answer_.size();
        for (std::size_t sent = 0; sent < length;) {
            const ssize_t more = send(socket_, answer_.data() + sent, length - sent, MSG_NOSIGNAL);
            if (more <= 0) return false;
            sent += std::size_t(more);
        }
        answer_.clear();
        return ending == ServiceAnswer::Whole && allowed_ > 0;
    }

    // Called by the library.
    bool is_readable() const override { return WaitForMore(readTimeoutSeconds); }
    bool is_writable() const override { return true; }
    ssize_t read(char* bytes, std::size_t size) override {
        if (at_ == received_.size()) {
            // Some clients wait for a "100 Continue" before they send a long body.
            if (!answer_.empty() && !Send(ServiceAnswer::Whole)) return -1;
            received_.resize(std::min<std::size_t>(1 << 14, allowed_));
            const ssize_t length =
                allowed_ ? recv(socket_, received_.data(), received_.size(), 0) : -1;
            received_.resize(std::size_t(std::max<ssize_t>(length, 0)));
            at_ = 0;
            if (length <= 0) return length;
            allowed_ -= received_.size();
        }
        const std::size_t length = std::min(size, received_.size() - at_);
        std::memcpy(bytes, received_.data() + at_, length);
        at_ += length;
        return ssize_t(length);
    }
    ssize_t write(const char* bytes, std::size_t size) override {
        answer_.append(bytes, size);
        return ssize_t(size);
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

    ServiceConnection other;

private:
    const int socket_;
    std::string received_, answer_;
    std::size_t at_ = 0;  // index in received_
    std::size_t allowed_ = 0;
};

// Starts a thread for each connection, so that idle ones don't block the others.
class ThreadPerConnection final : public httplib::TaskQueue {
public:
    // The return type that the library expects: void in older versions, in newer ones a bool that
    // tells whether the task was accepted.
    using Taken = decltype(std::declval<TaskQueue&>().enqueue({}));
    Taken enqueue(std::function<void()> serve) override {
        threads_.remove_if([](const ServingThread& one) { return bool(one.done); });
        if (threads_.size() >= maxConnections || !Begin(serve)) {
            isFull = true;
            serve();
            isFull = false;
        }
        return Taken(true);
    }
    void shutdown() override { threads_.clear(); }

    // True while there is no thread for a new connection. The thread that accepts connections then
    // closes it at once.
    static inline thread_local bool isFull = false;

private:
    bool Begin(const std::function<void()>& serve) try {
        ServingThread& one = threads_.emplace_back();
        one.thread = std::jthread([&one, serve] {
            serve();
            one.done = true;
        });
        return true;
    } catch (const std::system_error&) {  // the machine has no threads left
        threads_.pop_back();
        return false;
    }
    struct ServingThread {
        std::atomic<bool> done = false;
        std::jthread thread;
    };
    std::list<ServingThread> threads_;
};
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

// ---------------------------------------------------------------- the library
struct WebServer::Parts final : httplib::Server {
    Parts(WebServer::Handler answers, WebServer::AllowsLongBody isLong);

    std::size_t LongestBodyOf(const ServiceRequest& head) const {
        return allowsLongBody(head) ? WebServer::maxLongBodySize : WebServer::maxBodySize;
    }
    void AnswerWithBody(const httplib::Request& request, httplib::Response& response,
                        const httplib::ContentReader& read);
    void HandleRequest(ServiceRequest asked, httplib::Response& response);
    // The library's own version always sends the whole answer, and in pieces.
    bool process_and_close_socket(socket_t socket) override;
    bool Process(auto& connection, bool& isOver);
    bool AddSocket(socket_t socket);
    void RemoveSocket(socket_t socket);
    void CloseConnections();

    const WebServer::Handler handler;
    const WebServer::AllowsLongBody allowsLongBody;
    int port = 0;
    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> open;
    bool isStopping = false;
    // These belong to this thread's connection.
    static thread_local ConnectionStream* wire;
    static thread_local ServiceAnswer::Ending ending;  // of the current answer
    static void CloseAfterAnswer(httplib::Response& response);
};
thread_local ConnectionStream* WebServer::Parts::wire = nullptr;
thread_local ServiceAnswer::Ending WebServer::Parts::ending = ServiceAnswer::Whole;

namespace {
ServiceRequest ReadHead(const httplib::Request& request, ServiceConnection& other) {
    ServiceRequest asked{request.method, request.path, {}, {}, {}, &other};
    for (const auto& [name, value] : request.headers)
        asked.headers.emplace_back(ToLower(name), value);
    asked.form.assign(request.params.begin(), request.params.end());
    return asked;
}

std::size_t AnnouncedLength(const httplib::Request& request) {
    return std::strtoull(request.get_header_value("Content-Length").c_str(), nullptr, 10);
}

// The library itself would unpack any amount of data, and accept any number of form fields. So this
// counts the bytes as they arrive. Returns false if the body is too long or broken.
bool ReadBody(const httplib::ContentReader& read, const httplib::Request& request,
              std::size_t longest, ServiceRequest& asked, bool& isTooLong) {
    std::size_t length = 0;
    const auto isAllowed = [&](std::size_t more) {
        isTooLong = (length += more) > longest;
        return !isTooLong;
    };
    if (request.is_multipart_form_data())
        return read(
            [&](const httplib::MultipartFormData& field) {
                asked.form.emplace_back(field.name, "");
                return isAllowed(field.name.size() + sizeof asked.form.back());
            },
            [&](const char* bytes, std::size_t more) {
                if (isAllowed(more)) asked.form.back().second.append(bytes, more);
                return !isTooLong;
            });
    if (!read([&](const char* bytes, std::size_t more) {
            if (isAllowed(more)) asked.body.append(bytes, more);
            return !isTooLong;
        }))
        return false;
    if (!asked.Header("content-type").starts_with("application/x-www-form-urlencoded")) return true;
    isTooLong = asked.body.size() > maxFormSize;
    httplib::Params fields;
    if (!isTooLong) httplib::detail::parse_query_text(asked.body, fields);
    asked.form.insert(asked.form.end(), fields.begin(), fields.end());
    return !isTooLong;
}
}  // namespace

WebServer::Parts::Parts(WebServer::Handler answers, WebServer::AllowsLongBody isLong)
    : handler(std::move(answers)), allowsLongBody(std::move(isLong)) {
    new_task_queue = [] { return new ThreadPerConnection; };
    set_payload_max_length(maxLongBodySize);
    set_expect_100_continue_handler([this](const auto& request, auto& response) {
        const bool isTooLong =
            AnnouncedLength(request) > LongestBodyOf(ReadHead(request, wire->other));
        if (isTooLong) response.status = 413;  // before the body is sent
        return isTooLong ? 413 : 100;
    });
    set_tcp_nodelay(true);
    // Doesn't set SO_REUSEPORT, unlike the library. Otherwise two services could share a port, and
    // each would get some of the requests.
    set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Refuses other methods before the library reads their whole body.
    set_pre_routing_handler([](const auto& request, auto& response) {
        constexpr std::string_view known[] = {"GET", "HEAD", "POST", "PUT"};
        if (std::ranges::count(known, request.method)) return HandlerResponse::Unhandled;
        response.status = 405;
        CloseAfterAnswer(response);
        return HandlerResponse::Handled;
    });
    Get(".*", [this](const auto& request, auto& response) {
        HandleRequest(ReadHead(request, wire->other), response);
    });
    const HandlerWithContentReader takeWithBody = [this](const auto& request, auto& response,
                                                         const auto& read) {
        AnswerWithBody(request, response, read);
    };
    Post(".*", takeWithBody);
    Put(".*", takeWithBody);
}

void WebServer::Parts::AnswerWithBody(const httplib::Request& request, httplib::Response& response,
                                      const httplib::ContentReader& read) {
    ServiceRequest asked = ReadHead(request, wire->other);
    const std::size_t longest = LongestBodyOf(asked);
    bool isTooLong = AnnouncedLength(request) > longest;
    wire->SetReadLimit(isTooLong ? 0 : longest + maxHeadSize);
    if (!isTooLong && ReadBody(read, request, longest, asked, isTooLong))
        return HandleRequest(std::move(asked), response);
    if (isTooLong) response.status = 413;
    CloseAfterAnswer(response);
}

// Closes the connection, because the rest of the request isn't read. The header tells the client,
// which might otherwise send its next request here.
void WebServer::Parts::CloseAfterAnswer(httplib::Response& response) {
    response.set_header("Connection", "close");
    ending = ServiceAnswer::Last;
}

void WebServer::Parts::HandleRequest(ServiceRequest asked, httplib::Response& response) {
    const ServiceAnswer answer = handler(asked);
    ending = answer.ending;
    response.status = answer.status;
    response.set_content(answer.text, answer.type);
    // Otherwise another web site could show this page in a frame, and trick its visitors into
    // clicking on it.
    response.set_header("Content-Security-Policy", "frame-ancestors 'none'");
    for (const auto& [name, value] : answer.headers) response.set_header(name, value);
    if (answer.gameDelay > 0) response.set_header("x-held-back", std::to_string(answer.gameDelay));
}

// Older versions of the library don't take the addresses of both sides.
bool WebServer::Parts::Process(auto& connection, bool& isOver) {
    if constexpr (requires { process_request(connection, false, isOver, nullptr); })
        return process_request(connection, false, isOver, nullptr);
    else
        return process_request(connection, "", 0, "", 0, false, isOver, nullptr);
}

bool WebServer::Parts::process_and_close_socket(socket_t socket) {
    if (!ThreadPerConnection::isFull && AddSocket(socket)) {
        ConnectionStream connection(socket, port);
        wire = &connection;
        bool isOver = false;
        while (!isOver && connection.WaitForMore(idleTimeoutSeconds)) {
            ending = ServiceAnswer::Whole;
            connection.SetReadLimit(maxHeadSize);
            if (!Process(connection, isOver) || !connection.Send(ending)) break;
        }
        RemoveSocket(socket);
    }
    shutdown(socket, SHUT_RDWR);
    return close(socket) == 0;
}

bool WebServer::Parts::AddSocket(socket_t socket) {
    const std::lock_guard lock(mutex);
    return !isStopping && open.insert(socket).second;
}

void WebServer::Parts::RemoveSocket(socket_t socket) {
    const std::lock_guard lock(mutex);
    open.erase(socket);
}

void WebServer::Parts::CloseConnections() {
    const std::lock_guard lock(mutex);
    isStopping = true;
    for (const socket_t socket : open) shutdown(socket, SHUT_RDWR);
}

// ---------------------------------------------------------------- the server
WebServer::WebServer(Handler handler, AllowsLongBody mayBeLong)
    : parts_(std::make_unique<Parts>(std::move(handler), std::move(mayBeLong))) {}

WebServer::~WebServer() {
    parts_->stop();
    parts_->CloseConnections();
    if (parts_->thread.joinable()) parts_->thread.join();
}

std::string WebServer::Start(int port) {
    Parts& server = *parts_;
    if (port == 0)
        port = server.bind_to_any_port("127.0.0.1");
    else if (!server.bind_to_port("127.0.0.1", port))
        port = 0;
    if (port <= 0) return "";
    server.port = port;
    server.thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // it can't be stopped before
    return "http://127.0.0.1:" + std::to_string(port);
}
