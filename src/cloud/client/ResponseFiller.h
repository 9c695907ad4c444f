// Makes an answer of what came, or didn't.
#pragma once
#include "cloud/requests/ICloudRequestRunner.h"

struct WebAnswer;

struct ResponseFiller {
    // What the service said, or a body that tells why it said nothing; null: the time was up.
    static std::string BodyOf(const WebAnswer* answer);
    static std::string BodyWithError(int returnCode, std::string errorInfo);

    static Routine FillResponse(EnumeratorResult<CloudResponse> response, std::string body,
                                std::function<void(const Json& body)> readResult);
};
