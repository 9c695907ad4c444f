// The service's web server. Its owner passes in the function that answers requests.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The connection to a client.
struct ServiceConnection {
    int port = 0, otherPort = 0;  // on this side, and on the client's
    std::string question = {};    // that the client must answer, see service_handshake.h
    bool isFromOwner = false;     // the client belongs to the same user, as its answer has proved
};

struct ServiceRequest {
    std::string method, path, body;
    std::vector<std::pair<std::string, std::string>> headers;  // names in lower case
    // The fields after "?" in the address, and those of a form. For files, the value is their
    // content.
    std::vector<std::pair<std::string, std::string>> form = {};
    ServiceConnection* connection = nullptr;

    std::string Header(std::string_view name) const;  // empty if there is none
    std::string Field(std::string_view name) const;   // the same for the form
};

struct ServiceAnswer {
    // How much of the answer is sent. Whole and Last send all of it. The connection only stays open
    // after Whole.
    enum Ending : std::uint8_t { Whole, Last, Half, Nothing };

    int status = 200;
    std::string text = {}, type = "text/plain; charset=utf-8";
    std::vector<std::pair<std::string, std::string>> headers = {};
    double gameDelay = 0;  // seconds by which the game delays the answer, by its own clock
    Ending ending = Whole;
};

// The file at this path below the folder, otherwise status 404.
ServiceAnswer ServeFile(const std::string& folder, std::string_view path);

class WebServer {
public:
    // Called on several threads at once.
    using Handler = std::function<ServiceAnswer(const ServiceRequest&)>;
    // Gets a request without its body, and returns whether the body may be longer than usual.
    using AllowsLongBody = std::function<bool(const ServiceRequest&)>;
    explicit WebServer(
        Handler handler, AllowsLongBody mayBeLong = [](const ServiceRequest&) { return false; });
    ~WebServer();  // closes all connections

    // Answers on threads of its own. Port 0 takes any free one. Returns "http://127.0.0.1:4711", or
    // an empty string if the port is taken.
    std::string Start(int port = 0);

    // The longest bodies in bytes, even after unpacking.
    static constexpr std::size_t maxBodySize = 1 << 20, maxLongBodySize = 32 << 20;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
