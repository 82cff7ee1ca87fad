#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "shell/developers/csv_exporter.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

TEST(CsvExporter, MakesADictionary)
{
    EXPECT_EQ(CSVExporter::DictionaryOf("KEY_OK,OK\n\nKEY_OOPS,\"Oops, again\"\n"),
              "{\n\t\"KEY_OK\":\"OK\",\n\t\"KEY_OOPS\":\"Oops, again\"\n}");
    EXPECT_ANY_THROW(CSVExporter::DictionaryOf("KEY_OK,OK\nno text"));
}

TEST(CsvExporter, WritesItBesideTheOthersOnce)
{
    const std::string before = AssetFolder, folder = testing::TempDir() + "csv/";
    std::filesystem::create_directories(folder + "Localization/Data");
    std::ofstream(folder + "sheet.csv") << "KEY_OK,OK\n";
    AssetFolder = folder;
    Pack("Exporter", R"({ "CSVExporter": { "generate": true, "textFile": "sheet" } })");
    Object& exporter = Copy(*Packed("Exporter"), nullptr);
    World::Frame(0.02);
    const std::string made = folder + "Localization/Data/CSVSource.txt";
    EXPECT_TRUE(std::filesystem::remove(made));
    World::Frame(0.02);
    EXPECT_FALSE(std::filesystem::exists(made));
    exporter.Destroy();
    AssetFolder = before;
    std::filesystem::remove_all(folder);
}
