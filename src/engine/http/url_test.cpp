#include "engine/http/url.h"

#include "engine/http/multipart_form.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Url, PartsAndOrigin) {
    const auto url = ParseUrl("HTTPS://teacher:secret@Login.Example.org:443/a%20b?x=1#end");
    ASSERT_TRUE(url);
    EXPECT_EQ(url->path, "/a%20b");
    EXPECT_EQ(url->query, "x=1");

    for (const auto& [text, origin] : std::map<std::string, std::string>{
             {"https://login.example.org@evil.example/", "https://evil.example"},
             {"https://login.example.org.evil.example", "https://login.example.org.evil.example"},
             {"http://127.0.0.1:8080/login", "http://127.0.0.1:8080"},
             {"http://[::1]:80/", "http://[::1]"},
             {"kelmo://mission/12", "kelmo://mission"},
         })
        EXPECT_EQ(ParseUrl(text)->Origin(), origin);
    for (const char* wrong : {"", "/relative", "https://", "http://a b/"}) EXPECT_FALSE(ParseUrl(wrong)) << wrong;
}

TEST(Url, QueriesGoBothWays) {
    const TextMap fields{{"q", "1/2 + \u00e9 & 100%"}, {"empty", ""}, {"a=b", "~"}};
    EXPECT_EQ(ToQuery(fields), "q=1%2F2%20%2B%20%C3%A9%20%26%20100%25&empty=&a%3Db=~");
    EXPECT_EQ(ParseQuery(ToQuery(fields)), fields);
    EXPECT_EQ(ParseQuery("&a=1+2&&b&=c&d=%zz%4"), (TextMap{{"a", "1 2"}, {"b", ""}, {"d", "%zz%4"}}));
}

TEST(Url, FormsWithFiles) {
    MultipartForm form;
    form.AddText("word", "v\u00eds");
    form.AddFile("sound", "a\"\r\n.wav", "audio/wav", std::string_view("\0\r\n", 3));
    const std::string boundary = "--" + form.ContentType().substr(strlen("multipart/form-data; boundary="));
    EXPECT_GE(boundary.size(), 10u);
    EXPECT_EQ(form.Body(), boundary + "\r\nContent-Disposition: form-data; name=\"word\"\r\n\r\nv\u00eds\r\n" +
                               boundary +
                               "\r\nContent-Disposition: form-data; name=\"sound\"; filename=\"a%22%0D%0A.wav\"\r\n"
                               "Content-Type: audio/wav\r\n\r\n" +
                               std::string("\0\r\n", 3) + "\r\n" + boundary + "--\r\n");
}

}  // namespace
}  // namespace Engine
