// The web server of the service. Whoever has one says what is answered.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What is known of whoever is connected, for as long as that lasts.
struct ServiceConnection {
    int port = 0, otherPort = 0;  // of this side, and of the other
    std::string question = {};    // that the other side was asked, see service_handshake.h
    bool isOwners = false;        // it has answered: it belongs to the same user
};

struct ServiceRequest {
    std::string method, path, body;
    std::vector<std::pair<std::string, std::string>> headers;  // names in small letters
    // What stands behind a "?", or was sent as a form; files by their content.
    std::vector<std::pair<std::string, std::string>> form = {};
    ServiceConnection* connection = nullptr;

    std::string Header(std::string_view name) const;  // empty if there is none
    std::string Field(std::string_view name) const;   // of the form
};

struct ServiceAnswer {
    // What is sent of it. The connection goes on only behind a whole one.
    enum Ending : std::uint8_t { Whole, Last, Half, Nothing };

    int status = 200;
    std::string text = {}, type = "text/plain; charset=utf-8";
    std::vector<std::pair<std::string, std::string>> headers = {};
    double heldBack = 0;  // seconds by the asking game's clock
    Ending ending = Whole;
};

// What lies below a folder, by the path behind its address; else 404.
ServiceAnswer FileBelow(const std::string& folder, std::string_view path);

class WebServer {
public:
    // Called from several threads at once.
    using Handler = std::function<ServiceAnswer(const ServiceRequest&)>;
    // Of a request's head: whether more than the usual may follow.
    using MayBeLong = std::function<bool(const ServiceRequest&)>;
    explicit WebServer(
        Handler handler, MayBeLong mayBeLong = [](const ServiceRequest&) { return false; });
    ~WebServer();  // breaks off what runs

    // Answers on threads of its own. Port 0 takes any free one. Gives "http://127.0.0.1:4711", or
    // nothing if the port is taken.
    std::string Start(int port = 0);

    // Also when they are unpacked.
    static constexpr std::size_t usualBody = 1 << 20, longestBody = 32 << 20;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
