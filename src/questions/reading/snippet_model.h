// A passage to read, as the server sends it, and the question that goes with it.
#pragma once

#include "core/modelizer.h"
#include "net/data/data_manager.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

// A place in the passage that a question points to.
class ReferenceIndexModel : public Object {
    DESCRIBED
public:
    std::string ref_index;               // what the question calls it
    int paragraph = 0;                   // subheadings count, figures do not
    int start_index = 0, end_index = 0;  // in all paragraphs one after the other; the end is not part of it
};

class SnippetModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("QuestionTextSnippet"); }

    bool HasIntro() const { return !intro.empty(); }
    bool HasTitle() const { return !title.empty(); }
    bool HasOutro() const { return !outro.empty(); }
    bool IsPerLineIndex() const { return numbering_style == "line"; }  // else paragraphs have numbers

    int id = 0;
    std::string title, intro, outro;
    std::string snippet;  // <p>, <h2> and <figure>, one after the other
    std::string cleaned_snippet, numbering_characters;
    std::string numbering_style;
    int font_size = 0;
    std::string text_style;
    bool start_from_head = false;  // the title has a number, too
    std::vector<Ref<ReferenceIndexModel>> indices;
};

class ReadingComprehensionQuestionModel : public Object {
    DESCRIBED
public:
    std::string question;
    Ref<ApiAction> get_text_snippet;
    Ref<SnippetModel> textSnippet;  // null unless it has come with the mission
};

class QuestionSnippetTextBuilder : public Object {
    DESCRIBED
public:
    Ref<ReadingComprehensionQuestionModel> Build(const Json& data) const;

private:
    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;
};

}  // namespace Kelmo::App::Mission
