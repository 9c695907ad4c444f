#include "Service.h"

#include <algorithm>
#include <atomic>
#include <httplib.h>
#include <thread>
#include <utility>

namespace {
// Hands a file over in twenty small pieces a second.
void SendSlowly(httplib::Response& response, int kilobytes) {
    const auto body = std::make_shared<const std::string>(std::exchange(response.body, {}));
    const std::size_t piece = std::size_t(kilobytes) * 1000 / 20;
    const std::string type = response.get_header_value("Content-Type");
    response.headers.erase("Content-Type");  // or it would be there twice
    response.set_content_provider(
        body->size(), type,
        [body, piece](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            return sink.write(body->data() + offset, std::min(length, piece));
        });
}
}  // namespace

struct Service::Parts {
    httplib::Server server;
    std::atomic<int> always = 0, speed = 0;
    std::thread thread;
};

Service::Service() : parts_(std::make_unique<Parts>()) {
    httplib::Server& server = parts_->server;
    // Without this, two services could share a port, and each would get some of the requests.
    server.set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_pre_routing_handler([this](const httplib::Request&, httplib::Response& response) {
        if (!parts_->always) return httplib::Server::HandlerResponse::Unhandled;
        response.status = parts_->always;
        return httplib::Server::HandlerResponse::Handled;
    });
    server.set_file_request_handler([this](const httplib::Request&, httplib::Response& response) {
        if (const int speed = parts_->speed; speed && !response.body.empty())
            SendSlowly(response, speed);
    });
}

Service::~Service() {
    parts_->server.stop();
    if (parts_->thread.joinable()) parts_->thread.join();
}

void Service::Post(const std::string& path, Handler handler) {
    parts_->server.Post(path, [handler = std::move(handler)](const httplib::Request& request,
                                                             httplib::Response& response) {
        ServiceRequest asked{request.body, {}};
        for (const auto& [name, value] : request.headers) {
            std::string small = name;
            std::ranges::transform(small, small.begin(),
                                   [](unsigned char c) { return std::tolower(c); });
            asked.headers.emplace(std::move(small), value);
        }
        const ServiceAnswer answer = handler(asked);
        response.status = answer.status;
        response.set_content(answer.text, "text/plain; charset=utf-8");
    });
}

void Service::ShareFolder(const std::string& path, const std::string& folder) {
    parts_->server.set_mount_point(path, folder);
}

void Service::LimitSpeed(int kilobytes) { parts_->speed = kilobytes; }

void Service::AnswerAlways(int status) { parts_->always = status; }

int Service::Start(int port) {
    httplib::Server& server = parts_->server;
    if (port == 0)
        port = server.bind_to_any_port("127.0.0.1");
    else if (!server.bind_to_port("127.0.0.1", port))
        port = 0;
    if (port <= 0) return 0;
    parts_->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // or it couldn't be stopped
    return port;
}
