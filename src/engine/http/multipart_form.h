// A form with files in it, as the body of a request:
//
//     MultipartForm form;
//     form.AddFile("sound", "answer.wav", "audio/wav", bytes);
//     http->Send({"POST", url, {{"Content-Type", form.ContentType()}}, form.Body()}, …);
#pragma once

#include <string>
#include <vector>

namespace Engine {

class MultipartForm {
public:
    MultipartForm();

    void AddText(std::string_view name, std::string_view text);
    void AddFile(std::string_view name, std::string_view fileName, std::string_view type, std::string_view bytes);

    std::string ContentType() const { return "multipart/form-data; boundary=" + boundary; }
    std::string Body() const { return parts + "--" + boundary + "--\r\n"; }

private:
    void AddPart(const std::string& header, std::string_view content);

    std::string boundary;  // between parts, so it must not occur in them: it is drawn by lot
    std::string parts;
};

// Such a form where it has arrived. What is no form has no fields.
class FormFields {
public:
    FormFields(std::string_view contentType, std::string_view body);

    std::vector<std::string> All(std::string_view name) const;  // in their order
    std::string First(std::string_view name) const;             // empty when there is none

private:
    std::vector<std::pair<std::string, std::string>> fields;  // the names as they are quoted
};

}  // namespace Engine
