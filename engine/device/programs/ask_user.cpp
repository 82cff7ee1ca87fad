// Shows the app's questions in windows of the desktop, where a tablet would use its own:
//     ask_user file TITLE FOLDER one|many ENDING...    prints the chosen paths, one a line
//     ask_user choice TITLE CURRENT OPTION...          prints the number of the option, counted from 0
// Nothing is printed when the user cancels.
#include <QApplication>
#include <QFileDialog>
#include <QInputDialog>
#include <cstdio>

static void AskForFiles(const QStringList& words)
{
    QStringList filters;
    for (const QString& ending : words.mid(5))
        filters += "*." + ending + " *." + ending.toUpper();
    QFileDialog dialog(nullptr, words[2], words[3], filters.isEmpty() ? "*" : "(" + filters.join(' ') + ")");
    dialog.setFileMode(words[4] == "many" ? QFileDialog::ExistingFiles : QFileDialog::ExistingFile);
    if (dialog.exec())
        for (const QString& file : dialog.selectedFiles())
            std::printf("%s\n", file.toUtf8().constData());
}

static void AskForChoice(const QStringList& words)
{
    const QStringList options = words.mid(4);
    bool isChosen = false;
    const QString option = QInputDialog::getItem(nullptr, words[2], "", options, words[3].toInt(), false, &isChosen);
    if (isChosen)
        std::printf("%d\n", int(options.indexOf(option)));
}

int main(int count, char** words)
{
    const QApplication app(count, words);
    const QStringList arguments = app.arguments();
    if (arguments.size() < 5)
        return 1;
    arguments[1] == "file" ? AskForFiles(arguments) : AskForChoice(arguments);
}
