// Sends one signed document to a collector and reads the return code.
#pragma once
#include "ApplicationData.h"
#include "CollectorRequests.h"
#include "engine/web/web_request_factory.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>

struct IInstallId;

class UploadRequestRunner {
public:
    using CanUpload = std::function<bool()>;

    // installId is null for events of unregistered devices. Uploads wait until mayLeave returns
    // true.
    UploadRequestRunner(const ApplicationData& data, const IInstallId* installId,
                        std::string environment, IWebRequestFactory& web, CanUpload mayLeave)
        : data_(data),
          installId_(installId),
          environment_(std::move(environment)),
          web_(web),
          canUpload_(std::move(mayLeave)) {}

    // The url consists of a collector's address and a path. The application's id is appended to it.
    Routine Upload(std::string url, std::string jsonText,
                   EnumeratorResult<analytics::ReturnCode> code) const;

private:
    WebHeaders HeadersFor(const std::string& body) const;

    const ApplicationData& data_;
    const IInstallId* const installId_;
    const std::string environment_;
    IWebRequestFactory& web_;
    const CanUpload canUpload_;
};
