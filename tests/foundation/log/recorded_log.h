// Records the log while it exists, one line for each message: "warning Ads: No offer 3".
#pragma once
#include "foundation/log/logger.h"

#include <utility>

class RecordedLog {
public:
    RecordedLog() { Logger::Shared().AddTransport(transport_); }
    ~RecordedLog() { Logger::Shared().RemoveTransport(*transport_); }
    RecordedLog(const RecordedLog&) = delete;

    // Returns everything since the last call.
    std::string Take() { return std::exchange(transport_->text, {}); }

private:
    struct Transport : ITransport {
        void Log(LogLevel level, std::string_view category, std::string_view message) override {
            constexpr const char* names[] = {"trace", "debug", "info", "warning", "error", "fatal"};
            text += Format("{0} {1}: {2}\n", names[int(level)], category, message);
        }
        std::string text;
    };
    std::shared_ptr<Transport> transport_ = std::make_shared<Transport>();
};
