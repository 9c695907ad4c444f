// What the codes of the service mean, for the log.
#pragma once
#include <string>
#include <string_view>

struct ErrorMessages {
    static std::string NameOf(int returnCode);  // the number, where nobody named it
    static std::string GetErrorMessage(int returnCode, std::string_view resultText);
};

// An answer without what nobody may read in a log.
std::string WithoutSecrets(const std::string& body);
