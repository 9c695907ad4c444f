// The service's web server. Its owner passes in the function that answers requests.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What is known about the other side of a connection.
struct ServiceConnection {
    int port = 0, otherPort = 0;  // of this side, and of the other
    std::string question = {};    // what the other side was asked, see service_handshake.h
    bool isOwners = false;        // it has answered, so it belongs to the same user
};

struct ServiceRequest {
    std::string method, path, body;
    std::vector<std::pair<std::string, std::string>> headers;  // names in lower case
    // What follows a "?" in the address, or was sent as a form. Files have their content as the
    // value.
    std::vector<std::pair<std::string, std::string>> form = {};
    ServiceConnection* connection = nullptr;

    std::string Header(std::string_view name) const;  // empty if there is none
    std::string Field(std::string_view name) const;   // the same for the form
};

struct ServiceAnswer {
    // How much of the answer is sent. Only after Whole does the connection stay open.
    enum Ending : std::uint8_t { Whole, Last, Half, Nothing };

    int status = 200;
    std::string text = {}, type = "text/plain; charset=utf-8";
    std::vector<std::pair<std::string, std::string>> headers = {};
    double heldBack = 0;  // seconds by the clock of the game that has asked
    Ending ending = Whole;
};

// The file at this path below the folder, otherwise status 404.
ServiceAnswer FileBelow(const std::string& folder, std::string_view path);

class WebServer {
public:
    // Called on several threads at once.
    using Handler = std::function<ServiceAnswer(const ServiceRequest&)>;
    // Gets a request without its body, and returns whether that may be longer than usual.
    using MayBeLong = std::function<bool(const ServiceRequest&)>;
    explicit WebServer(
        Handler handler, MayBeLong mayBeLong = [](const ServiceRequest&) { return false; });
    ~WebServer();  // breaks off running requests

    // Answers on threads of its own. Port 0 takes any free one. Returns "http://127.0.0.1:4711", or
    // an empty text if the port is taken.
    std::string Start(int port = 0);

    // In bytes, even after unpacking.
    static constexpr std::size_t usualBody = 1 << 20, longestBody = 32 << 20;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
