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

void StudentServiceImpl::AllowedScreentimeResponse(const ResponseMessage<AllowedScreenTime>& answer)
{
    _miniGameScreenTimeEvent.Raise(answer.IsGood(), answer.Entity(),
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
