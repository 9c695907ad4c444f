#include "WebServer.h"

#include "foundation/files/file_system.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <httplib.h>
#include <list>
#include <mutex>
#include <poll.h>
#include <set>
#include <thread>

using Fields = std::vector<std::pair<std::string, std::string>>;

namespace {
constexpr int secondsForTheRest = 5;    // of a request that has begun
constexpr int secondsBetweenThem = 60;  // before an idle connection ends

std::string FieldNamed(const Fields& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &Fields::value_type::first);
    return found == fields.end() ? "" : found->second;
}

// One connection. An answer is kept until all of it is there, so that it can also be sent in part,
// or not at all.
class Wire final : public httplib::Stream {
public:
    explicit Wire(int socket) : socket_(socket) {
        const timeval longest{.tv_sec = secondsForTheRest, .tv_usec = 0};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &longest, sizeof longest);
    }

    bool WaitForMore(int seconds) const {
        if (at_ < received_.size()) return true;
        pollfd one{socket_, POLLIN, 0};
        return poll(&one, 1, seconds * 1000) > 0;
    }

    // False where the connection ends.
    bool Send(ServiceAnswer::Ending ending) {
        const std::size_t length = ending == ServiceAnswer::Whole  ? answer_.size()
                                   : ending == ServiceAnswer::Half ? answer_.size() / 2
                                                                   : 0;
        for (std::size_t sent = 0; sent < length;) {
            const ssize_t more = send(socket_, answer_.data() + sent, length - sent, MSG_NOSIGNAL);
            if (more <= 0) return false;
            sent += std::size_t(more);
        }
        answer_.clear();
        return ending == ServiceAnswer::Whole;
    }

    // As the library calls them.
    bool is_readable() const override { return WaitForMore(secondsForTheRest); }
    bool is_writable() const override { return true; }
    ssize_t read(char* bytes, std::size_t size) override {
        if (at_ == received_.size()) {
            // Whoever waits for a word before sending a long body gets it.
            if (!answer_.empty() && !Send(ServiceAnswer::Whole)) return -1;
            received_.resize(1 << 14);
            const ssize_t length = recv(socket_, received_.data(), received_.size(), 0);
            received_.resize(std::size_t(std::max<ssize_t>(length, 0)));
            at_ = 0;
            if (length <= 0) return length;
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

private:
    const int socket_;
    std::string received_, answer_;
    std::size_t at_ = 0;  // in what was received
};

// A thread for each connection: those that stay open keep nobody waiting.
class ThreadForEach final : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> serve) override {
        threads_.remove_if([](const Serving& one) { return bool(one.done); });
        Serving& one = threads_.emplace_back();
        one.thread = std::jthread([&one, serve = std::move(serve)] {
            serve();
            one.done = true;
        });
    }
    void shutdown() override { threads_.clear(); }

private:
    struct Serving {
        std::atomic<bool> done = false;
        std::jthread thread;
    };
    std::list<Serving> threads_;
};
}  // namespace

std::string ServiceRequest::Header(std::string_view name) const {
    return FieldNamed(headers, name);
}
std::string ServiceRequest::Field(std::string_view name) const { return FieldNamed(form, name); }

ServiceAnswer FileBelow(const std::string& folder, std::string_view path) {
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
    explicit Parts(WebServer::Handler given);

    void Take(const httplib::Request& request, httplib::Response& response);
    // The library's own way sends an answer in pieces, and all of it.
    bool process_and_close_socket(socket_t socket) override;
    bool Remember(socket_t socket);
    void Forget(socket_t socket);
    void BreakOff();

    const WebServer::Handler handler;
    std::thread thread;
    std::mutex mutex;
    std::set<socket_t> open;
    bool ends = false;
    static thread_local ServiceAnswer::Ending ending;  // of this connection's present answer
};
thread_local ServiceAnswer::Ending WebServer::Parts::ending = ServiceAnswer::Whole;

WebServer::Parts::Parts(WebServer::Handler given) : handler(std::move(given)) {
    new_task_queue = [] { return new ThreadForEach; };
    set_payload_max_length(longestBody);
    set_expect_100_continue_handler([](const auto& request, auto& response) {
        const bool isTooLong =
            request.template get_header_value<std::uint64_t>("Content-Length") > longestBody;
        if (isTooLong) response.status = 413;  // before it is sent
        return isTooLong ? 413 : 100;
    });
    set_tcp_nodelay(true);
    // Without this, two services could share a port, and each would get some of the requests.
    set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    const auto take = [this](const auto& request, auto& response) { Take(request, response); };
    Get(".*", take);
    Post(".*", take);
    Put(".*", take);
}

void WebServer::Parts::Take(const httplib::Request& request, httplib::Response& response) {
    ServiceRequest asked{request.method, request.path, request.body, {}};
    for (const auto& [name, value] : request.headers)
        asked.headers.emplace_back(ToLower(name), value);
    asked.form.assign(request.params.begin(), request.params.end());
    for (const auto& [name, file] : request.files) asked.form.emplace_back(name, file.content);
    const ServiceAnswer answer = handler(asked);
    ending = answer.ending;
    response.status = answer.status;
    response.set_content(answer.text, answer.type);
    for (const auto& [name, value] : answer.headers) response.set_header(name, value);
    if (answer.heldBack > 0) response.set_header("x-held-back", std::to_string(answer.heldBack));
}

bool WebServer::Parts::process_and_close_socket(socket_t socket) {
    if (Remember(socket)) {
        Wire wire(socket);
        bool isOver = false;
        while (!isOver && wire.WaitForMore(secondsBetweenThem)) {
            ending = ServiceAnswer::Whole;
            if (!process_request(wire, false, isOver, nullptr) || !wire.Send(ending)) break;
        }
        Forget(socket);
    }
    shutdown(socket, SHUT_RDWR);
    return close(socket) == 0;
}

bool WebServer::Parts::Remember(socket_t socket) {
    const std::lock_guard lock(mutex);
    return !ends && open.insert(socket).second;
}

void WebServer::Parts::Forget(socket_t socket) {
    const std::lock_guard lock(mutex);
    open.erase(socket);
}

void WebServer::Parts::BreakOff() {
    const std::lock_guard lock(mutex);
    ends = true;
    for (const socket_t socket : open) shutdown(socket, SHUT_RDWR);
}

// ---------------------------------------------------------------- the server
WebServer::WebServer(Handler handler) : parts_(std::make_unique<Parts>(std::move(handler))) {}

WebServer::~WebServer() {
    parts_->stop();
    parts_->BreakOff();
    if (parts_->thread.joinable()) parts_->thread.join();
}

std::string WebServer::Start(int port) {
    Parts& server = *parts_;
    if (port == 0)
        port = server.bind_to_any_port("127.0.0.1");
    else if (!server.bind_to_port("127.0.0.1", port))
        port = 0;
    if (port <= 0) return "";
    server.thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // or it couldn't be stopped
    return "http://127.0.0.1:" + std::to_string(port);
}
