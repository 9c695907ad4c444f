// Turns the answer to a web request, or its failure, into a CloudResponse.
#pragma once
#include "cloud/requests/ICloudRequestRunner.h"

struct WebAnswer;

struct ResponseFiller {
    // The service's answer, or a body that explains why there is none. Null means a timeout.
    static std::string BodyOf(const WebAnswer* answer);
    static std::string BodyWithError(int returnCode, std::string errorInfo);

    static Routine FillResponse(EnumeratorResult<CloudResponse> response, std::string body,
                                std::function<void(const Json& body)> readResult);
};
