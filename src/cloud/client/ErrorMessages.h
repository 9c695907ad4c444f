// Explains the service's return codes in the log.
#pragma once
#include <string>
#include <string_view>

struct ErrorMessages {
    static std::string NameOf(int returnCode);  // the number itself if it has no name
    static std::string GetErrorMessage(int returnCode, std::string_view resultText);
};

// The answer with its secrets removed, for the log.
std::string RemoveSecrets(const std::string& body);
