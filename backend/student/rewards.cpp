#include "backend/requests/requests.h"
#include "backend/student/student_service_impl.h"

using namespace qirelora::games::rewards;

void StudentServiceImpl::GetRewards()
{
    Ask(Requests::RewardSystem::GetRewards(StudentId()), &StudentServiceImpl::RewardsListener);
}

void StudentServiceImpl::RewardsListener(const ResponseMessage<BackendResponse::Rewards>& answer)
{
    if (answer.IsGood())
        _studentReward = answer._entity;
    _rewardsReceivedEvent.Raise(answer.IsGood(), answer.IsGood() ? ErrorType::None : answer._errorType);
}

void StudentServiceImpl::FetchMineAndTopStars()
{
    Ask(Requests::Gaming::Rewards::FetchMineAndTopStars(StudentId()), &StudentServiceImpl::StarsScoresResponse);
}

void StudentServiceImpl::StarsScoresResponse(const ResponseMessage<StarScores>& answer)
{
    _topStarsReceiveEvent.Raise(answer.IsGood(), answer.Entity(), ErrorType::None);
}

void StudentServiceImpl::GetAllGames()
{
    Ask(Requests::Gaming::Rewards::GetAllGames(StudentId()), &StudentServiceImpl::AllGamesResponse);
}

void StudentServiceImpl::AllGamesResponse(const ResponseMessage<AllGames>& answer)
{
    const bool isTold = answer.IsGood() || IsErrorNetwork(answer._errorType);
    _allGamesReceiveEvent.Raise(answer.IsGood(), answer.Entity(), isTold ? answer._errorType : ErrorType::None);
}

void StudentServiceImpl::GetAllowedScreentime()
{
    Ask(Requests::Gaming::Rewards::GetAllowedScreenTime(StudentId()), &StudentServiceImpl::AllowedScreentimeResponse);
}

/// Minutes that were played, but haven't reached the school yet.
static int32_t UnheardMinutes(int64_t studentId)
{
    int32_t minutes = 0;
    for (const std::string& report : Backend::Client()._outbox.Bodies("play/" + std::to_string(studentId) + "/"))
        if (GamesProgress game; FromJson(report, game))
            minutes += game._timeSpent;
    return minutes;
}

void StudentServiceImpl::AllowedScreentimeResponse(const ResponseMessage<AllowedScreenTime>& answer)
{
    std::optional<AllowedScreenTime> allowed = answer._entity;
    if (allowed)
        allowed->_availableScreenTime -= UnheardMinutes(StudentId());
    _miniGameScreenTimeEvent.Raise(answer.IsGood(), allowed ? &*allowed : nullptr,
                                   answer.IsGood() ? ErrorType::None : answer._errorType);
}

void StudentServiceImpl::PostGameProgress(const std::string& gameId, int32_t coins, int64_t timeSpent, int32_t level)
{
    Post(Requests::Gaming::Rewards::PostGameProgress(StudentId(), gameId, coins, timeSpent, level),
         &StudentServiceImpl::PostGameProgressResponse);
}

void StudentServiceImpl::PostGameProgressResponse(const ResponseMessage<std::string>& answer)
{
    _miniGameProgressEvent.Raise(answer.IsGood(), answer.IsGood() ? ErrorType::None : answer._errorType);
}

void StudentServiceImpl::GetIfSchoolIsWhiteListedForQireloraAd()
{
    Ask(Request::General::GetQireloraAdWhiteListedSchools(StudentId()),
        &StudentServiceImpl::QireloraAdWhiteListedSchoolsListener);
}

void StudentServiceImpl::QireloraAdWhiteListedSchoolsListener(
    const ResponseMessage<BackendResponse::QireloraAdWhiteList>& answer)
{
    _qireloraAdReceived.Raise(answer.IsGood(), answer.Entity());
}
