#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/web_form.h"
#include "foundation/text/base64.h"
#include "foundation/time/test_day.h"
#include "service/Service.h"

#include <gtest/gtest.h>
#include <thread>

void AddSupportPictures(Subject& subject);

TEST(SupportPictures, UploadsWithAWrongSignatureAreRejected) {
    const TestDay day;
    const TemporaryFolder folder;
    fileRoots.data = fileRoots.configuration = folder.path;
    auto service = std::make_unique<Service>(std::vector<Service::AddSubject>{AddSupportPictures});
    const std::string address = service->Start() + "/support-pictures/";
    const auto ask = [](WebCall call) {
        const WebRequest request(std::move(call));
        while (!request.IsDone()) std::this_thread::yield();
        return request.Answer();
    };
    WebForm form;
    form.AddField("policy", ToBase64(R"({"key": "k", "until": 99999999999})"));
    form.AddField("signature", "00");
    form.AddField("key", "k.png");
    form.AddFile("file", "\x89PNG", "k.png", "image/png");
    const WebAnswer refused = ask(form.To(address));
    EXPECT_EQ(refused.status, 403);
    EXPECT_NE(refused.body.find("<Code>AccessDenied</Code>"), std::string::npos) << refused.body;
    EXPECT_EQ(ask({.url = address + "k.png"}).status, 403) << "only games can read pictures";
    service.reset();
    WebRequest::CancelAll();
}
