#include "level_manager.h"
#include "core/extensions/strings.h"
#include "engine/draw/camera.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "games/billiard_golf/game_manager.h"
#include "games/billiard_golf/hole.h"
#include "games/billiard_golf/player_controller.h"

namespace BilliardGolf {

COMPONENT(LevelManager);

std::string LevelManager::ScreenshotPath(int levelNumber)
{
    return "billiard_golf/Screenshots/" + std::to_string(levelNumber) + ".png";
}

std::vector<Object*> LevelManager::LaidOut() const
{
    std::vector<Object*> things = AllTagged("Obstacle");
    for (Object* platform : AllTagged("Platform"))
        things.push_back(platform);
    for (PlayerController& ball : All<PlayerController>())
        things.push_back(&ball.Owner());
    for (Hole& hole : All<Hole>())
        things.push_back(&hole.Owner());
    return things;
}

void LevelManager::ClearScene()
{
    for (Object* thing : LaidOut())
        thing->Destroy();
}

void LevelManager::LoadLevel(int levelNumber)
{
    ClearScene();
    const BilliardGolf_GameManager& game = *BilliardGolf_GameManager::Instance;
    for (const LevelData& level : ReadLevels(JsonPath)) {
        if (level.levelNumber != levelNumber)
            continue;
        CopyTo(*game.playerPrefab, &Owner(), level.playerPosition);
        CopyTo(*game.holePrefab, &Owner(), level.holeData.position, level.holeData.rotation.AsTurn());
        for (ObstacleData piece : level.obstacleData) {
            piece.id = std::string(Trimmed(piece.id));
            game.obstacleManager->Build(piece, Owner());
        }
    }
}

// ---- saving ----

std::string LevelManager::GetLevelData(int levelNumber) const
{
    LevelData level;
    level.levelNumber = levelNumber;
    for (const Object* thing : LaidOut()) {
        const std::string_view name = thing->NameText();
        const Rotation rotation = Rotation::Of(thing->WorldRotation());
        if (thing->Get<PlayerController>())
            level.playerPosition = thing->WorldPosition();
        else if (thing->Get<Hole>())
            level.holeData = {thing->WorldPosition(), rotation};
        else // a piece named "Wall (2)" is stored as "Wall"
            level.obstacleData.push_back({std::string(Trimmed(name.substr(0, name.find('(')))), thing->WorldPosition(),
                                          rotation, thing->Scale()});
    }
    return ToJson(level, {._compact = true});
}

bool LevelManager::IsPlayable() const { return All<PlayerController>().Count() == 1 && All<Hole>().Count() > 0; }

bool LevelManager::SaveLevel(int levelNumber)
{
    if (levelNumber < 0 || !IsPlayable())
        return false;
    std::vector<std::string> records = ReadRecords(JsonPath);
    records.push_back(GetLevelData(levelNumber));
    return Write(records, levelNumber);
}

bool LevelManager::OverwriteLevel(int levelNumber)
{
    if (!IsPlayable())
        return false;
    std::vector<std::string> records = ReadRecords(JsonPath);
    for (std::string& record : records)
        if (LevelData level; FromJson(record, level) && level.levelNumber == levelNumber) {
            record = GetLevelData(levelNumber);
            return Write(records, levelNumber);
        }
    return false;
}

bool LevelManager::Write(const std::vector<std::string>& records, int levelNumber) const
{
    std::string text;
    for (const std::string& record : records)
        text.append(text.empty() ? "" : ";\n").append(Trimmed(record));
    if (!Files::Write(JsonPath, text))
        return false;
    TakeScreenshot(levelNumber);
    return true;
}

void LevelManager::TakeScreenshot(int levelNumber) const
{
    if (const Texture picture = Camera::Main()->Picture(ssWidth, ssHeight))
        Files::Write(ScreenshotPath(levelNumber), picture.Png());
}

}
