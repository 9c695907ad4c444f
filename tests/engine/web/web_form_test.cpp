#include "engine/web/web_form.h"

#include <gtest/gtest.h>

TEST(WebForm, SendsTextsAsPairsAndFilesAsParts) {
    WebForm form;
    form.AddField("game", "tailor & co");
    form.AddField("ü", "1=2");
    const WebCall pairs = form.To("http://there");
    EXPECT_EQ(pairs.body, "game=tailor%20%26%20co&%C3%BC=1%3D2");

    form.AddFile("settings", std::string("a\0b", 3), "a\".gzip", "application/gzip");
    const WebCall parts = form.To("http://there");
    const std::string type = parts.headers.at(0).second,
                      mark = "--" + type.substr(type.find('=') + 1), line = "\r\n";
    EXPECT_EQ(parts.body, mark + line + "Content-Disposition: form-data; name=\"game\"" + line +
                              line + "tailor & co" + line + mark + line +
                              "Content-Disposition: form-data; name=\"ü\"" + line + line + "1=2" +
                              line + mark + line +
                              "Content-Disposition: form-data; name=\"settings\"; "
                              "filename=\"a%22.gzip\"" +
                              line + "Content-Type: application/gzip" + line + line +
                              std::string("a\0b", 3) + line + mark + "--" + line);
}
