// A web server on this machine, for what the game asks of the outside world. Each part of that adds
// its paths.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

struct ServiceRequest {
    std::string body;
    std::map<std::string, std::string> headers;  // names in small letters
};

struct ServiceAnswer {
    int status = 200;
    std::string text = {};
};

class Service {
public:
    Service();
    ~Service();  // breaks off what runs
    Service(const Service&) = delete;

    // Called from several threads at once.
    using Handler = std::function<ServiceAnswer(const ServiceRequest&)>;
    void Post(const std::string& path, Handler handler);
    void ShareFolder(const std::string& path, const std::string& folder);  // for reading

    // Each file that is shared comes this slowly, in thousands of bytes a second. 0 ends that.
    void LimitSpeed(int kilobytes);

    // Every request gets this status, such as 500, and nothing is done. 0 ends that.
    void AnswerAlways(int status);

    // Begins on a thread of its own. Port 0 takes any free one. Gives the port, or 0 if it's taken.
    int Start(int port);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
