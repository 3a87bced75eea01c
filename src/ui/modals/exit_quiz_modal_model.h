// What a child is asked who leaves a mission early. There is one for the whole app, which the server fills anew.
#pragma once

#include "navigation/screen_router.h"
#include "net/assets/downloaders.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

struct ExitQuizModalSignals {
    static constexpr Command<> cmd_Exit_Quiz_Modal_Continue{"cmd://exit-quiz-modal/continue"};
    static constexpr Command<> cmd_Exit_Quiz_Modal_Stop{"cmd://exit-quiz-modal/stop"};
    static constexpr Command<> cmd_Exit_Quiz_Modal_Hear{"cmd://exit-quiz-modal/hear"};  // once more
};

class ExitQuizModalModel : public GenericModalModel, public IDataModel {
    DESCRIBED
public:
    static constexpr const char* Type = "QuizExitModal";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    explicit ExitQuizModalModel(const Ref<Bus>&);

    // In the words of the server, which have usually come with the questions. Who cannot be asked may leave at once.
    static void Ask(RefTarget& asker, const Ref<Bus>&, IDataManager&, const std::string& href,
                    const std::string& session);

    std::string header_audio_url;
    Ref<AudioClip> HeaderAudioClip;
    bool IsAudioReady() const;  // all that is to be read aloud

private:
    void OnModelized(const Json&) override;
    void Download();
    void TakeClips(IAudioDownloader&);
    void ContinueQuiz();
    void ExitQuiz();

    SmartLogger& logger = SmartLogger::GetLogger<ExitQuizModalModel>();
    const Ref<Bus> bus;
    Laizy<ScreenRouter> screenRouter;
};

}  // namespace Kelmo
