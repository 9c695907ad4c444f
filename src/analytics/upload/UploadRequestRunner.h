// Sends one signed document to a collector and reads its code.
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
    using MayLeave = std::function<bool()>;

    // Without an install id it speaks for a device that nobody knows yet. Until the documents may
    // leave, each upload waits.
    UploadRequestRunner(const ApplicationData& data, const IInstallId* installId,
                        std::string environment, IWebRequestFactory& web, MayLeave mayLeave)
        : data_(data),
          installId_(installId),
          environment_(std::move(environment)),
          web_(web),
          mayLeave_(std::move(mayLeave)) {}

    // The address is one of a collector; the application's id comes behind it.
    Routine Upload(std::string url, std::string jsonText,
                   EnumeratorResult<analytics::ReturnCode> code) const;

private:
    WebHeaders HeadersFor(const std::string& body) const;

    const ApplicationData& data_;
    const IInstallId* const installId_;
    const std::string environment_;
    IWebRequestFactory& web_;
    const MayLeave mayLeave_;
};
